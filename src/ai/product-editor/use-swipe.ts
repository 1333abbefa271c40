import { type PointerEvent, useRef } from 'react'
import { appLocale, isRightToLeft } from '../../ui/language/language'

/** The minimum length of a swipe, in pixels. It must also be at least twice as long sideways as up or down. */
const minDistancePx = 60

/** Calls `onSwipe` when a finger swipes to the next or the previous page. */
export function useSwipe(onSwipe: (direction: 'back' | 'forward') => void) {
  const start = useRef<{ readonly x: number; readonly y: number } | null>(null)
  return {
    onPointerDown: ({ pointerType, isPrimary, clientX: x, clientY: y }: PointerEvent) => {
      start.current = pointerType === 'touch' && isPrimary ? { x, y } : null
    },
    onPointerCancel: () => {
      start.current = null
    },
    onPointerUp: ({ clientX, clientY }: PointerEvent) => {
      if (!start.current) return
      const across = clientX - start.current.x
      const down = clientY - start.current.y
      start.current = null
      if (Math.abs(across) < minDistancePx || Math.abs(across) < 2 * Math.abs(down)) return
      onSwipe(across < 0 !== isRightToLeft(appLocale.getState().code) ? 'forward' : 'back')
    },
  }
}
