/*
 * Uses the browser's own lock manager to check that a second tab's text stays unwritten while
 * another holder has the editor lock, and is stored once that lock is released.
 */
import { expect, test, vi } from 'vitest'
import { storeBox } from '../../platform/storage/boxes'
import { sessionEntry } from './session-entry'
import { isKeptElsewhere } from './session-keeper'

test('a tab that comes second leaves the session of the first alone, and takes over when that is gone', async () => {
  let closeFirstTab = () => {}
  // The test itself plays the first tab. The lock stays held until the inner promise resolves, and
  // calling `closeFirstTab` resolves it.
  void navigator.locks.request('orvane-editor', () => new Promise<void>((close) => (closeFirstTab = close)))
  await storeBox('settings').put('work', 'of the first tab')
  const work = sessionEntry('work', {
    wait: { shortest: 0, longest: 0 },
    text: () => 'of the second tab',
    failures: { write: '', clear: '' },
  })
  work.writeSoon()
  await vi.waitFor(() => expect(isKeptElsewhere.getState()).toBe(true), 3000)
  expect(storeBox('settings').get('work')).toBe('of the first tab')

  closeFirstTab()
  await vi.waitFor(() => expect(storeBox('settings').get('work')).toBe('of the second tab'), 3000)
  expect(isKeptElsewhere.getState()).toBe(false)
})
