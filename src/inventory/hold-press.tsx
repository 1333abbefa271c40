/*
 * Tells a short press from a long one on the same button. A pointer press clears `wasHeld` and
 * starts the gesture, a long press or context menu sets it and runs `onHold`, and the click that
 * follows reads it to decide whether `onClick` runs.
 */
import { useRef, useState } from 'react'
import { Press, type PressProps } from '../ui/controls/press'
import { PressGesture } from '../ui/controls/press-gestures'

interface HoldPressProps extends PressProps {
  readonly onClick: () => void
  readonly onHold: () => void
}

/** A button with a second action for a long press or a right click. */
export function HoldPress({ onClick, onHold, ...press }: HoldPressProps) {
  const [gesture] = useState(() => new PressGesture())
  const wasHeld = useRef(false)
  const hold = () => {
    // One touch can raise both a long press and a context menu, so only the first runs `onHold`.
    if (wasHeld.current) return
    wasHeld.current = true
    gesture.cancel()
    onHold()
  }
  return (
    <Press
      {...press}
      onPointerDown={(event) => {
        wasHeld.current = false
        if (event.button === 0) gesture.start(event, { onLongPress: hold })
      }}
      onPointerMove={(event) => gesture.move(event)}
      onPointerUp={() => gesture.cancel()}
      onPointerCancel={() => gesture.cancel()}
      onContextMenu={(event) => {
        event.preventDefault()
        hold()
      }}
      // Ignores the click that ends a long press.
      onClick={(event) => {
        // A keyboard click has detail 0 and passes even when a right click left the flag set.
        if (event.detail === 0 || !wasHeld.current) onClick()
        wasHeld.current = false
      }}
    />
  )
}
