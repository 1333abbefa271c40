import { expect, test, vi } from 'vitest'
import { storeBox } from '../../platform/storage/boxes'
import { claimForThisTab } from '../../platform/storage/one-tab-at-a-time'
import { shownMessage } from '../../ui/messages/messages'
import { sessionEntry } from './session-entry'

const failures = { write: '', clear: '' }

test('a tab that comes second leaves the session of the first alone, and says so', async () => {
  // As another tab would hold it.
  void navigator.locks.request('orvane-editor', () => new Promise(() => {}))
  await storeBox('settings').put('work', 'of the first tab')
  const work = sessionEntry('work', 0, () => 'of the second tab', failures)
  work.writeSoon()
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toBe('editor.open_in_other_tab'), 3000)
  await work.clear()
  expect(storeBox('settings').get('work')).toBe('of the first tab')
})

test('a page that is loaded again waits until its old self has let go', async () => {
  let letGo = () => {}
  void navigator.locks.request('some-work', () => new Promise<void>((resolve) => (letGo = resolve)))
  const claim = claimForThisTab('some-work')
  setTimeout(() => letGo(), 100)
  expect(await claim).toBe(true)
  expect(await claimForThisTab('some-work')).toBe(false)
})
