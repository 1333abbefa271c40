/** Two taps within this time and distance count as a double tap. */
const doubleTap = { milliseconds: 500, pixels: 24 }

/** Dialogs and menus are rendered beside the page, each in its own child of the body. */
const layerOf = ({ target }: Event) => (target as Element).closest('body > *')

/**
 * Ignores the second tap of a double tap when the first has opened or closed a dialog or a menu, because it would press
 * whatever is there now. Returns the function that stops it.
 */
export function dropRepeatedTaps(): () => void {
  let last: { readonly layer: Element | null; readonly event: MouseEvent } | null = null
  const onTap = (event: MouseEvent) => {
    const isPress = event.type === 'pointerdown' // canvases react to it before there is a click
    if (!isPress && event.detail === 0) return // a keyboard click
    const layer = layerOf(event)
    if (last && last.layer !== layer && isDoubleTap(last.event, event)) {
      event.preventDefault()
      event.stopPropagation()
    } else if (!isPress) {
      last = { layer, event }
    }
  }
  const end = new AbortController()
  const options = { capture: true, signal: end.signal }
  for (const type of ['pointerdown', 'click'] as const) window.addEventListener(type, onTap, options)
  return () => end.abort()
}

function isDoubleTap(first: MouseEvent, second: MouseEvent): boolean {
  const distance = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY)
  return second.timeStamp - first.timeStamp < doubleTap.milliseconds && distance < doubleTap.pixels
}
