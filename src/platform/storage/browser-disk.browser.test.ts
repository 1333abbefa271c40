import { deleteDB } from 'idb'
import { expect, test, vi } from 'vitest'
import { openLocalBoxes, storeBox } from './boxes'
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
  await vi.waitFor(() => expect(other.values()).toEqual(['#00f', '#f00']))
  await other.delete('red')
  await vi.waitFor(() => expect(one.keys()).toEqual(['blue']))
})

test('a change that cannot be stored whole is not stored at all', async () => {
  const store = await tab()
  await store.put('kept', 1)
  await expect(store.change({ put: { added: 2, unstorable: () => {} }, remove: ['kept'] })).rejects.toThrow()
  expect((await tab()).get('kept')).toBe(1)
  expect((await tab()).has('added')).toBe(false)
})

test('another tab need not wait to change the stores, and this one goes on', async () => {
  const store = await tab()
  await deleteDB('orvane')
  await store.put('later', 1)
  expect((await tab()).keys()).toEqual(['later'])
})

test('data that was cleared under the open page is stored again, with the key that opens it', async () => {
  await openLocalBoxes(openBrowserDisk())
  await storeBox('designs').put('before', { name: 'Rose' })
  await deleteDB('orvane')
  await storeBox('designs').put('after', { name: 'Lily' })
  await vi.waitFor(async () => {
    await openLocalBoxes(openBrowserDisk())
    expect(storeBox('designs').keys()).toEqual(['after', 'before'])
  })
})
