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
  /** Without it, holding the button does nothing more. */
  readonly onRepeat?: () => void
}

/** What a button needs whose tap takes one step, and which takes many while it is held. */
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
    const letGo = () => setPressed(false)
    // A button that the last step has disabled hears of no finger.
    window.addEventListener('pointerup', letGo)
    return () => {
      stop()
      window.removeEventListener('pointerup', letGo)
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
      // Letting go after a run of repeats is not one more step. Keys press without a finger.
      const isKey = detail === 0
      if (isKey || !hasRepeated.current) onTap?.()
      hasRepeated.current = false
    },
  }
  return { isHeld, events }
}
