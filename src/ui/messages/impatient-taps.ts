/** Within so many milliseconds and pixels, two taps mean the same thing. */
const repeated = { time: 500, distance: 24 }

/** Dialogs and menus lie beside the page, each in an element of its own. */
const layerOf = ({ target }: Event) => (target as Element).closest('body > *')

/**
 * Impatient fingers tap twice. When the first tap has opened or closed a dialog or a menu, the second must not
 * press what lies there now. The answer ends it.
 */
export function dropRepeatedTaps(): () => void {
  let last: { readonly layer: Element | null; readonly event: MouseEvent } | null = null
  const hear = (event: MouseEvent) => {
    const isPress = event.type === 'pointerdown' // canvases act on it, before there is a click
    if (!isPress && event.detail === 0) return // a key
    const layer = layerOf(event)
    if (last && last.layer !== layer && isRepeated(last.event, event)) {
      event.preventDefault()
      event.stopPropagation()
    } else if (!isPress) {
      last = { layer, event }
    }
  }
  const end = new AbortController()
  const options = { capture: true, signal: end.signal }
  for (const type of ['pointerdown', 'click'] as const) window.addEventListener(type, hear, options)
  return () => end.abort()
}

function isRepeated(first: MouseEvent, second: MouseEvent): boolean {
  const way = Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY)
  return second.timeStamp - first.timeStamp < repeated.time && way < repeated.distance
}
