/*
 * Checks reading and deleting with three stored designs of one name, two of which also share their
 * date.
 */
import { expect, test } from 'vitest'
import { setPreference } from '../platform/storage/preferences'
import { deleteMyDesign, loadMyDesigns } from './my-designs'

const texts = [
  { id: 'a', name: 'Rose', createdAt: '2020-01-01', glitter: 3 },
  { id: 'b', name: 'Rose', createdAt: '2021-01-01' },
  { id: 'c', name: 'Rose', createdAt: '2020-01-01' },
].map((design) => JSON.stringify(design))

test('the old list is read newest first, and loses what is deleted with all that looks the same', async () => {
  await setPreference('designs', texts)
  // 'a' and 'c' have the same date and keep their stored order, since sorting is stable.
  expect(loadMyDesigns().map(({ id }) => id)).toEqual(['b', 'a', 'c'])
  const [newest, old] = loadMyDesigns()
  await deleteMyDesign(newest)
  // The extra field survives because the whole `data` is written back.
  expect(loadMyDesigns().map(({ data }) => data.glitter)).toEqual([3, undefined])
  // 'c' has another id, but goes with 'a' because of the same name and date.
  expect(await deleteMyDesign(old)).toEqual([])
})

test('one design that cannot be read keeps the list from being shown in part', async () => {
  await setPreference('designs', [...texts, 'broken'])
  expect(loadMyDesigns).toThrow()
})
