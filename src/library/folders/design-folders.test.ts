/*
 * Checks how folder states are merged, changed, sorted, written and read. The helpers build
 * folders that differ only in what a test needs, so each expected result follows from the hours
 * and ids given. One test replaces the clock and the random source to force two equal ids, and
 * restores them at its end.
 */
import { expect, test, vi } from 'vitest'
import { longAgo } from '../../basics/date-time'
import {
  type DesignFolder,
  type DesignFoldersState,
  foldersStateFromJson,
  foldersToLocalJson,
  mergeFolderStates,
  newFolder,
  noFolders,
  normalizeFolderName,
  sortedFolders,
  withFolder,
  withoutFolder,
} from './design-folders'

/**
 * Local time, with months counted from zero: at(10) is 1 March 2025, 10:00, in the zone of the
 * machine.
 */
const at = (hours: number) => new Date(2025, 2, 1, hours)
const folder = (id: string, hours: number, changes: Partial<DesignFolder> = {}): DesignFolder => ({
  id,
  name: id,
  sortOrder: 0,
  createdAt: at(8),
  lastUpdated: at(hours),
  ...changes,
})
const stateOf = (folders: DesignFolder[], deletedIds: string[] = []): DesignFoldersState => ({
  folders: new Map(folders.map((folder) => [folder.id, folder])),
  deletedFolderIds: new Set(deletedIds),
  lastUpdated: at(9),
})

test('of two devices the later folder counts, of equal ones the cloud, and what is deleted stays away', () => {
  // A is equally old on both sides, so the cloud's y wins. D is newer here, 11 against 10. B
  // exists only here, but the cloud has deleted it. C comes from the cloud alone and stands last.
  const here = stateOf([folder('A', 10, { name: 'x' }), folder('B', 11), folder('D', 11, { name: 'here' })])
  const cloud = stateOf([folder('A', 10, { name: 'y' }), folder('C', 9), folder('D', 10)], ['B'])
  const merged = mergeFolderStates(here, cloud)
  expect([...merged.folders.values()].map(({ name }) => name)).toEqual(['y', 'here', 'C'])
  expect([...merged.deletedFolderIds]).toEqual(['B'])
})

test('of many deleted folders the last hundred are remembered', () => {
  // The two lists share f80 to f89, so together they hold 150 ids, and the last hundred start at
  // f50. One more deletion pushes f50 out.
  const ids = Array.from({ length: 150 }, (_, index) => `f${index}`)
  const merged = mergeFolderStates(stateOf([], ids.slice(0, 90)), stateOf([], ids.slice(80)))
  expect([...merged.deletedFolderIds]).toEqual(ids.slice(50))
  expect([...withoutFolder(merged, 'f150').deletedFolderIds]).toEqual([...ids.slice(51), 'f150'])
})

test('a new folder stands behind the others, under an id of its own', () => {
  const five = stateOf([folder('A', 1), folder('B', 1, { sortOrder: 5 })])
  expect([newFolder(noFolders, 'Rings').sortOrder, newFolder(five, 'Rings').sortOrder]).toEqual([0, 6])

  vi.spyOn(Date, 'now').mockReturnValue(1000)
  // 0.5 gives 5000 to the first folder and again to the second, where that id is taken. The third
  // value, 0.00071, then gives 7.
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(0.5).mockReturnValueOnce(0.00071)
  const first = newFolder(noFolders, 'Rings')
  expect([first.id, newFolder(withFolder(noFolders, first), 'Gifts').id]).toEqual([
    'fold_1000_5000',
    'fold_1000_7',
  ])
  vi.restoreAllMocks()
})

test('folders of equal order stand by name, whatever its case', () => {
  const folders = [folder('1', 1, { name: 'beta' }), folder('2', 1, { name: 'Alpha' })]
  expect(sortedFolders(stateOf(folders)).map(({ name }) => name)).toEqual(['Alpha', 'beta'])
})

/**
 * One visible character made of eight UTF-16 units. A cut at 60 units would stop in the middle of
 * the eighth family.
 */
const family = '👩‍👩‍👧'
test.each([
  ['   ', null],
  ['  Rings ', 'Rings'],
  ['a'.repeat(61), 'a'.repeat(60)],
  [family.repeat(61), family.repeat(60)],
])('the name "%s"', (typed, name) => {
  expect(normalizeFolderName(typed)).toBe(name)
})

test('what is written is read again, without what cannot be', () => {
  const state = stateOf([folder('A', 10), folder('B', 11, { sortOrder: 2 })], ['C'])
  expect(foldersStateFromJson(foldersToLocalJson(state))).toEqual(state)

  // a has an empty id and b is no record, so both are dropped. c keeps its id, and its unreadable
  // or absent fields get defaults.
  const damaged = { folders: { a: { id: '' }, b: 'B', c: { id: 'C', sortOrder: [], lastUpdated: 'soon' } } }
  expect([...foldersStateFromJson(damaged).folders.values()]).toEqual([
    { id: 'C', name: '', sortOrder: 0, createdAt: longAgo, lastUpdated: longAgo },
  ])
})

test('another device reads a time in its own zone; older versions told none', () => {
  const { folders } = foldersToLocalJson(stateOf([folder('A', 10)]))
  expect(folders.A.lastUpdated).toBe(at(10).toISOString())
  // JavaScript reads a date and time without a zone as local time, which is what at(10) gives.
  const old = foldersStateFromJson({ folders: { A: { id: 'A', lastUpdated: '2025-03-01T10:00:00.000' } } })
  expect(old.folders.get('A')?.lastUpdated).toEqual(at(10))
})
