/*
 * Runs the entry stores and boxes against the browser's real IndexedDB, with several disks in one
 * page playing the part of tabs. Each disk has its own broadcast channel, but they share the
 * page's one database connection. The later tests delete the database or break the connection
 * under a store in use, then open a new disk to see what was really stored.
 */
import { deleteDB } from 'idb'
import { expect, test, vi } from 'vitest'
import { openLocalBoxes, storeBox } from './boxes'
import { onDatabaseLost } from './database'
import { openBrowserDisk } from './entry-disk'
import { EntryStore } from './entry-store'
import { plainSeal } from './value-seal'

const tab = async () => {
  const store = new EntryStore('color_overrides', openBrowserDisk(), plainSeal)
  await store.load()
  return store
}

test('what one tab writes, the other reads', async () => {
  const [one, other] = [await tab(), await tab()]
  await one.change({ put: { red: '#f00', blue: '#00f' } })
  // Values come in the order of their sorted keys, so blue precedes red although red was put
  // first. The wait is needed because the other store reads the entries again only after the
  // message arrives.
  await vi.waitFor(() => expect(other.values()).toEqual(['#00f', '#f00']))
  await other.delete('red')
  await vi.waitFor(() => expect(one.keys()).toEqual(['blue']))
})

test('a change that cannot be stored whole is not stored at all', async () => {
  const store = await tab()
  await store.put('kept', 1)
  // IndexedDB cannot clone a function, so this put throws after the removal of `kept` and the put
  // of `added` were already requested. Aborting the transaction has to undo both.
  await expect(store.change({ put: { added: 2, unstorable: () => {} }, remove: ['kept'] })).rejects.toThrow()
  expect((await tab()).get('kept')).toBe(1)
  expect((await tab()).has('added')).toBe(false)
})

test('another tab need not wait to change the stores, and this one goes on', async () => {
  const store = await tab()
  // The deletion can finish because the page closes its connection when asked to. The next put
  // then opens a new one.
  await deleteDB('orvane')
  await store.put('later', 1)
  expect((await tab()).keys()).toEqual(['later'])
})

test('data that was cleared under the open page is stored again, with the key that opens it', async () => {
  await openLocalBoxes(openBrowserDisk())
  await storeBox('designs').put('before', { name: 'Rose' })
  await deleteDB('orvane')
  await storeBox('designs').put('after', { name: 'Lily' })
  // The restoring runs in a timer after the new database is created, so `before` may reach the
  // disk later than `after`.
  await vi.waitFor(async () => {
    await openLocalBoxes(openBrowserDisk())
    expect(storeBox('designs').keys()).toEqual(['after', 'before'])
  })
})

test('what a page can no longer store waits for the next one', async () => {
  const open = vi.spyOn(indexedDB, 'open')
  const store = await tab()
  await deleteDB('orvane') // the next use opens a connection that the spy sees
  await store.put('red', 1)
  const lost = vi.fn()
  onDatabaseLost(lost)
  const connection = (open.mock.results.at(-1)!.value as IDBOpenDBRequest).result
  open.mockImplementation(() => {
    throw new DOMException('Connection to Indexed Database server lost.', 'UnknownError')
  })
  // Makes idb report the connection as terminated. The check on the next line then tries to open a
  // new one, which the mock refuses, and the page counts as lost.
  connection.dispatchEvent(new Event('close'))
  document.dispatchEvent(new Event('visibilitychange')) // the user returns to the page
  await vi.waitFor(() => expect(lost).toHaveBeenCalledOnce())
  await store.change({ put: { blue: Uint8Array.of(1, 2), text: 'ready' }, remove: ['red'] })
  const picture = { revision: 1, bytes: Uint8Array.of(3) }
  await openBrowserDisk().change({ thumbnails: { put: new Map([['rose', picture]]) } })

  open.mockRestore()
  // Opening a disk starts the restoring, and `readAll` waits for it. That is why the removal of
  // `red` has taken effect here too.
  const found = await openBrowserDisk().readAll('color_overrides')
  expect([...found]).toEqual([
    ['blue', Uint8Array.of(1, 2)],
    ['text', 'ready'],
  ])
  expect(await openBrowserDisk().keys('thumbnails')).toEqual([])
  expect(await caches.has('rescued-writes')).toBe(false)
})
