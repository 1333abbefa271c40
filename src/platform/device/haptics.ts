/** One short tick, felt where the device can vibrate and the user has touched the page. */
export function selectionTick(): void {
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(8)
}
