/*
 * Runs the hold and press timers on a fake clock, so each test decides exactly how much time
 * passes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { holdToRepeat, PressGesture } from './press-gestures'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a held button repeats slowly, then fast, until it is let go', () => {
  const start = Date.now()
  const repeats: number[] = []
  const release = holdToRepeat(() => repeats.push(Date.now() - start))
  vi.advanceTimersByTime(1600)
  release()
  vi.advanceTimersByTime(1000)
  // One wait of 500 ms, five of 200 ms up to 1500, then 50 ms each. The extra second adds nothing
  // because release cleared the timer.
  expect(repeats).toEqual([500, 700, 900, 1100, 1300, 1500, 1550, 1600])
})

test('an action may let go of its own button', () => {
  // Here release runs inside the timer's own callback, so only the held flag stops the next
  // repeat.
  const action = vi.fn(() => release())
  const release = holdToRepeat(action)
  vi.advanceTimersByTime(2000)
  expect(action).toHaveBeenCalledOnce()
})

// Exactly 18 px is still tolerated; only more cancels.
test.each([
  ['a short touch is a tap', 0, 100, ['down', 'tap']],
  ['a long one is a long press', 0, 500, ['down', 'long']],
  ['a finger trembles', 18, 500, ['down', 'long']],
  ['a finger that moves on scrolls', 18.1, 500, ['down']],
])('%s', (_, moved, milliseconds, expected) => {
  const heard: string[] = []
  const gesture = new PressGesture()
  gesture.start(
    { clientX: 5, clientY: 5 },
    {
      onPressDown: () => heard.push('down'),
      onTap: () => heard.push('tap'),
      onLongPress: () => heard.push('long'),
    },
  )
  gesture.move({ clientX: 5 + moved, clientY: 5 })
  vi.advanceTimersByTime(milliseconds)
  gesture.end()
  expect(heard).toEqual(expected)
})
