/*
 * Drives the message store with fake timers and renders nothing, to check how long messages stay
 * and what removes them early. The store is shared by the tests, so a message left by one stays
 * until the next replaces it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { closeAllDialogs, openDialog } from './dialogs'
import { showErrorMessage, showMessage, shownMessage, showSuccessMessage, showSuccessToast } from './messages'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a new message takes the place of the old one and has its own time', () => {
  showSuccessMessage('Saved')
  vi.advanceTimersByTime(2000)
  showErrorMessage('Not saved')
  // At 4900 ms in all, the first message's 3000 are over, so its timer must have been cleared.
  vi.advanceTimersByTime(2900)
  expect(shownMessage.getState()).toMatchObject({ text: 'Not saved', tone: 'red' })
  vi.advanceTimersByTime(100)
  expect(shownMessage.getState()).toBeNull()
})

test('a message can stay longer', () => {
  showMessage('Camera', { seconds: 5 })
  vi.advanceTimersByTime(4999)
  expect(shownMessage.getState()).not.toBeNull()
})

test('a toast goes with the dialog that it speaks of', () => {
  void openDialog(() => null)
  showSuccessToast('Added 2 colors')
  // No time passes here: only the shrinking list of dialogs can remove the toast.
  closeAllDialogs()
  expect(shownMessage.getState()).toBeNull()
})
