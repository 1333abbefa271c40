/*
 * Checks the start-up conversions of stored designs: the compact form with its notice, and the
 * connecting beads of old triangles. The tests put records straight into the storage boxes, run a
 * migration and read the boxes back. Each migration runs twice, to show that converted designs are
 * left alone the second time.
 */
import { expect, test, vi } from 'vitest'
import { gridFrom } from '../basics/grid'
import { storeBox } from '../platform/storage/boxes'
import { gridAsColors } from './compact-pattern'
import { DesignDocument } from './design-document'
import {
  migrateDesignsToCompactFormat,
  runCompactFormatMigration,
  runTriangleMigration,
} from './design-migrations'

const side = (beads: number) => Array<string>(beads).fill('ffff0000')
const triangle = (beads: number, sides = 3) => ({
  stitchStyle: 'triangle',
  rows: sides,
  columns: beads,
  gridColors: Array.from({ length: sides }, () => side(beads)),
})

test('designs get the compact form in their box, and a damaged one does not stop the migration', async () => {
  const [designs, personal] = [storeBox('designs'), storeBox('personal_designs')]
  const rose = { rows: 1, columns: 1, gridColors: [['ffff0000']] }
  const damaged = { gridColors: [['red']] }
  await designs.put('both', rose)
  await personal.put('both', rose)
  await designs.put('damaged', damaged)
  await designs.put('no design', 7)
  await personal.put('own', rose)

  // Five stored entries make four ids, because "both" lies in two boxes. Only "both" and "own" are
  // converted: 7 is no record, and the damaged design throws and is caught.
  expect(await migrateDesignsToCompactFormat()).toBe(2)
  expect(designs.get('both')).toMatchObject({ ...rose, patternFormatVersion: 1, indicesLength: 1 })
  // The "designs" box wins when an id is in both, so this copy keeps its older form.
  expect(personal.get('both')).toEqual(rose)
  expect(designs.get('damaged')).toEqual(damaged)
  expect(gridAsColors(DesignDocument.fromMap(personal.get('own')!))).toEqual(gridFrom([[0xffff0000]]))
  expect(await migrateDesignsToCompactFormat()).toBe(0)
})

test('the notice is shown once, and closed', async () => {
  await storeBox('designs').put('a', { rows: 1, columns: 1, gridColors: [['ffff0000']] })
  const hide = vi.fn()
  const show = vi.fn(() => hide)
  await runCompactFormatMigration(show)
  await runCompactFormatMigration(show)
  // The second run returns at the stored preference, before it could open a notice.
  expect([show.mock.calls.length, hide.mock.calls.length]).toEqual([1, 1])
})

test('old triangles and the autosaved one get their connecting beads, once', async () => {
  const designs = storeBox('designs')
  // The old compact form covers 39 cells, 3 sides of 13. It must disappear, because the connected
  // triangle has 42.
  const compact = { patternFormatVersion: 1, palette: [], indicesRle: 'AAAAAA==', indicesLength: 39 }
  await designs.put('old', { ...triangle(13), ...compact })
  await designs.put('smallest', triangle(1))
  // 14 is an old side of 13 plus its connecting bead, 15 is no old side length, and four rows are
  // no triangle.
  const untouched = { new: triangle(14), 'other size': triangle(15), 'four rows': triangle(13, 4) }
  for (const [key, record] of Object.entries(untouched)) await designs.put(key, record)
  await storeBox('settings').put('current_work', JSON.stringify(triangle(4)))

  expect(await runTriangleMigration()).toBe(3)
  const connected = [...side(13), 'ff9c9a9b']
  expect(designs.get('old')).toEqual({ ...triangle(14), gridColors: [connected, connected, connected] })
  expect(designs.get('smallest')).toMatchObject({ columns: 2 })
  for (const [key, record] of Object.entries(untouched)) expect(designs.get(key)).toEqual(record)
  expect(JSON.parse(storeBox('settings').get('current_work')!)).toMatchObject({ columns: 5 })
  // The new side lengths 14, 2 and 5 are not among the old ones 1, 4, 13, 26, so nothing matches
  // again.
  expect(await runTriangleMigration()).toBe(0)
})
