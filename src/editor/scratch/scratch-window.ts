/*
 * Moves and resizes the floating scratch window, either by fingers on the pane or in given steps.
 * Each way works out a wanted rectangle, fits it to the current area and hands it to
 * placeFloatingPane. Finger gestures count only in arrange mode.
 */
import { PanZoomGesture, unmoved } from '../../ui/pictures/pan-zoom'
import { placeFloatingPane, scratchAreaProvider, scratchPaneProvider } from './scratch-pane'
import { clampFloatingRect, stretchedRect, stretchLimits } from './scratch-panel-layout'

/**
 * Moves the window with one finger outside its buttons, and resizes it with two. Returns the function that stops it.
 */
export function moveByFingers(pane: HTMLElement): () => void {
  const fingers = new PanZoomGesture()
  let start = scratchPaneProvider.getState().rect
  let view = unmoved

  const pointAt = ({ clientX, clientY }: PointerEvent) => {
    // Points are measured from the parent, which stays in place while the pane itself moves under
    // the finger.
    const { left, top } = pane.parentElement!.getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }
  const down = (event: PointerEvent) => {
    const isOnButton = (event.target as Element).closest('button') !== null
    if (scratchPaneProvider.getState().mode !== 'arrange' || isOnButton) return
    // Only the first finger starts a new gesture. A second one joins it, so moving can pass into
    // resizing without a jump.
    if (fingers.fingerCount === 0) {
      start = scratchPaneProvider.getState().rect
      view = unmoved
    }
    // Capturing keeps the moves coming to the pane when the finger slides off it.
    pane.setPointerCapture(event.pointerId)
    fingers.put(event.pointerId, pointAt(event))
  }
  const move = (event: PointerEvent) => {
    const next = fingers.move(event.pointerId, pointAt(event), view, stretchLimits)
    if (next === view) return
    view = next
    // Starts from the rectangle at the beginning of the gesture, because view holds the whole
    // movement since then. With the current rectangle, moves to 10 and then 15 would add up to 25.
    placeFloatingPane(stretchedRect(start, view, scratchAreaProvider.getState()))
  }
  const lift = ({ pointerId }: PointerEvent) => fingers.lift(pointerId)

  const listening = new AbortController()
  const options = { signal: listening.signal }
  pane.addEventListener('pointerdown', down, options)
  pane.addEventListener('pointermove', move, options)
  pane.addEventListener('pointerup', lift, options)
  pane.addEventListener('pointercancel', lift, options)
  // One abort removes all four listeners.
  return () => listening.abort()
}

export function moveWindow(x: number, y: number): void {
  const { rect } = scratchPaneProvider.getState()
  placeFloatingPane(stretchedRect(rect, { x, y, scale: 1 }, scratchAreaProvider.getState()))
}

/** Resizes by moving the lower right corner. */
export function resizeWindow(width: number, height: number): void {
  const { rect } = scratchPaneProvider.getState()
  // The parameters are changes, not sizes: a width of -40 turns 300 into 260 before clamping.
  const wanted = { ...rect, width: rect.width + width, height: rect.height + height }
  placeFloatingPane(clampFloatingRect(wanted, scratchAreaProvider.getState()))
}
