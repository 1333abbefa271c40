/*
 * Plays two windows that compete for one lock within a single page. Each test uses its own lock
 * name, and the recorded order of callbacks shows whether work was stored before the lock was
 * lost.
 */
import { expect, test, vi } from 'vitest'
import { windowLock } from './window-lock'

/** Two windows of one device. The first one has the lock, and its callbacks are recorded in `events`. */
async function twoWindows(name: string, isInUse: boolean) {
  const events: string[] = []
  const window = (isHere: boolean) =>
    windowLock(name, {
      isInUse: () => isHere && isInUse,
      store: async () => events.push('stored'),
      lost: () => events.push('lost'),
    })
  const [first, second] = [window(true), window(false)]
  await first.take(false)
  return { first, second, events }
}

test.each([
  ['a window that nobody looks at stores everything and hands it over', false, false, true],
  ['nobody is interrupted', true, false, false],
  ['whoever insists gets it all the same', true, true, true],
])('%s', async (name, isInUse, insists, isTaken) => {
  const { first, second, events } = await twoWindows(name, isInUse)
  expect(await second.take(insists)).toBe(isTaken)
  expect([first.isHeld(), second.isHeld(), events]).toEqual([
    !isTaken,
    isTaken,
    isTaken ? ['stored', 'lost'] : [],
  ])
})

test('from a window that sleeps it is taken, and that one hears of it when it wakes', async () => {
  // Swallows the first assignment of `onmessage`, which is that of the first window. It never
  // hears a question, so the second one steals the lock after a second of silence.
  const hears = vi.spyOn(BroadcastChannel.prototype, 'onmessage', 'set').mockImplementationOnce(() => {})
  const { first, second, events } = await twoWindows('sleep', false)
  hears.mockRestore()
  expect(await second.take(false)).toBe(true)
  // There is no 'stored' here, because a stolen lock is noticed only afterwards.
  await vi.waitFor(() => expect([first.isHeld(), events]).toEqual([false, ['lost']]))
  expect(await first.take(false)).toBe(true)
})
