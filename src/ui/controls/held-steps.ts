import {
  type MouseEvent,
  type PointerEvent,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { holdToRepeat } from './press-gestures'

interface HeldSteps {
  readonly onTap?: () => void
  /** Without it, holding the button has no effect. */
  readonly onRepeat?: () => void
}

/** The event handlers of a button that takes one step when tapped and repeats while it is held. */
export function useHeldSteps({ onTap, onRepeat }: HeldSteps) {
  const [isPressed, setPressed] = useState(false)
  const hasRepeated = useRef(false)
  const isHeld = isPressed && onRepeat !== undefined
  const repeat = useEffectEvent(() => {
    hasRepeated.current = true
    onRepeat?.()
  })
  useEffect(() => {
    if (!isHeld) return
    const stop = holdToRepeat(() => repeat())
    const onPointerUp = () => setPressed(false)
    // On the window, because a button that was disabled by the last step receives no events.
    window.addEventListener('pointerup', onPointerUp)
    return () => {
      stop()
      window.removeEventListener('pointerup', onPointerUp)
    }
  }, [isHeld])
  const release = () => setPressed(false)
  const events = {
    onPointerDown: ({ button }: PointerEvent) => {
      if (button !== 0) return
      hasRepeated.current = false
      setPressed(true)
    },
    onPointerUp: release,
    onPointerLeave: release,
    onPointerCancel: release,
    onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
    onClick: ({ detail }: MouseEvent) => {
      // The click after a series of repeats is ignored. Keyboard clicks have detail 0 and always count.
      const isKey = detail === 0
      if (isKey || !hasRepeated.current) onTap?.()
      hasRepeated.current = false
    },
  }
  return { isHeld, events }
}
