/** A short vibration, if the device supports it. Browsers only allow it once the user has touched the page. */
export function selectionTick(): void {
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(8)
}
