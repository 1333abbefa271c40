/*
 * Converts an open design to other stitches, sizes and earring forms, and checks the resulting
 * grid, stitch and number of undo steps. Every test starts from a red loom grid of 20 x 15 without
 * history, which some replace with a grid of their own. Some earring conversions open a new design
 * and discard the stored session, so a local cloud on an in-memory IndexedDB is connected before
 * the first test.
 */
import 'fake-indexeddb/auto'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { columnCount, filledGrid, type Grid, mapCells, rowCount } from '../../basics/grid'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { phaseAt } from '../../stitch/stagger-layout'
import { selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import * as convert from './convert-design'
import { createDesignFromLayout } from './create-design'
import { beginWithGrid } from './edit-pipeline'
import { addRowTop } from './grid-controls'
import { gridProvider, openGrid } from './grid-store'
import { mirrorDirectionsProvider, toggleMirrorDirection } from './mirror-state'
import { currentStitch, restoreStitch, stitchOf } from './stitch-state'
import { undo } from './undo-steps'

const red = 0xffff0000
/**
 * The default is evaluated at each call, so size() measures the grid that is open at that moment.
 */
const size = (grid: Grid = openGrid()) => `${rowCount(grid)} x ${columnCount(grid)}`
const undoSteps = () => gridProvider.getState().history.undo.length
/**
 * Returns the very object from stitchVariants, because convertBracelet compares variants by
 * identity.
 */
const variant = (key: string) =>
  Object.values(convert.stitchVariants)
    .flat()
    .find((known) => known.key === key)!

beforeAll(async () => connectCloud(await openLocalCloud()))

beforeEach(() => {
  vi.spyOn(console, 'info').mockReturnValue()
  restoreStitch(stitchOf('loom', null))
  // Red counts as a coloured bead, so replacing this design with a new one needs a confirmation.
  beginWithGrid({ grid: filledGrid(20, 15, red) })
})

test('another stitch keeps the beads, and one undo brings the old one back', () => {
  const grid = openGrid()
  convert.convertBracelet({ style: 'peyote', size: { rows: 20, columns: 15 } })
  // The beads stay the same, but the changed stitch alone is worth one undo step.
  expect([openGrid(), convert.openStitchVariant()?.key, undoSteps()]).toEqual([grid, 'peyote_1drop', 1])
  convert.convertBracelet({ style: 'peyote', variant: variant('peyote_2drop') })
  expect(convert.openStitchVariant()?.key).toBe('peyote_2drop')
  undo()
  undo()
  expect(currentStitch().style).toBe('loom')
  convert.convertBracelet({ style: 'loom', size: { rows: 20, columns: 15 } })
  // Both conversions are undone, and asking for the style and size that are already open adds no
  // step.
  expect(undoSteps()).toBe(0)
})

test('a warped square has the size that its sides need, and mirrors of its own', async () => {
  const sideRows = () => gridProvider.getState().warpedSquareSideRowCount
  toggleMirrorDirection('topToBottom')
  convert.convertBracelet({ style: 'warpedSquare' })
  expect(mirrorDirectionsProvider.getState().size).toBe(0)
  // Five is the smallest number of side rows whose sides hold the 15 open columns, and it gives
  // 20. The four grid rows are the sides, so the bead at row 3, column 14 survives.
  expect([size(), sideRows(), openGrid()[3][14]]).toEqual(['4 x 20', 5, red])
  convert.convertBracelet({ style: 'warpedSquare', size: { rows: 9, columns: 30 } })
  // The 9 wanted rows play no part: only the 30 columns count, and the first side that holds them
  // has 35.
  expect([size(), sideRows()]).toEqual(['4 x 35', 7])
  undo()
  expect([size(), sideRows()]).toEqual(['4 x 20', 5])
  // The mock returns undefined, which would count as a refusal, but a fringe is added without
  // asking. Its 6 rows go below the 4 that are there, and the side rows are dropped with the
  // square.
  await convert.applyEarringTemplate('fringeEarring', 6, vi.fn())
  expect([size(), sideRows()]).toEqual(['10 x 20', null])
})

// Each case lists the changes, the answer, and the style and size left afterwards. A triangle is
// turned down before anything is touched, whereas 301 rows are refused but the change to brick is
// still made.
test.each([
  ['a triangle', { style: 'triangle' }, 'needsStitch', ['loom', '20 x 15']],
  [
    'a size beyond the limits',
    { style: 'brick', size: { rows: 301, columns: 15 } },
    'wrongSize',
    ['brick', '20 x 15'],
  ],
  ['a new size', { style: 'loom', size: { rows: 30, columns: 5 } }, 'done', ['loom', '30 x 5']],
] as const)('%s', (_, changes, answer, left) => {
  expect(convert.convertBracelet(changes)).toBe(answer)
  expect([currentStitch().style, size()]).toEqual(left)
})

test('a fringe is added below the rows that are there', async () => {
  restoreStitch(stitchOf('brick', null))
  beginWithGrid({ grid: filledGrid(40, 15, red) })
  expect(await convert.applyEarringTemplate('fringeEarring', 30, vi.fn())).toBe(30)
  // The second segment is the fringe, which starts at row 40, right below the old rows.
  expect([size(), currentStitch().layout?.segments[1].start]).toEqual(['70 x 15', 40])
  // A wish for 300 is limited to 100, so the rows grow from 70 to 170 and then to 270. Another 31
  // would make 301, which the editor does not allow, and the grid stays as it is.
  expect(await convert.applyEarringTemplate('fringeEarring', 300, vi.fn())).toBe(100)
  expect(await convert.applyEarringTemplate('fringeEarring', 300, vi.fn())).toBe(100)
  expect(await convert.applyEarringTemplate('fringeEarring', 31, vi.fn())).toBeNull()
  expect(size()).toBe('270 x 15')
})

test('rows of brick lie as before when a fringe hangs from them', async () => {
  restoreStitch(stitchOf('brick', null))
  beginWithGrid({ grid: filledGrid(5, 5, red) })
  // With this sixth row the design begins with a shifted row, which the fringe layout has to take
  // over.
  addRowTop()
  await convert.applyEarringTemplate('fringeEarring', 1, vi.fn())
  const phases = Array.from({ length: 7 }, (_, row) => phaseAt(currentStitch().layout!, row, 0, 7, 5))
  // The six brick rows go on alternating from the shifted first one, and the last entry is the
  // single fringe row.
  expect(phases.join(' ')).toBe('pos zero pos zero pos zero zero')
})

test('a folded leaf that gets its own size again keeps every bead', async () => {
  const template = stitchTemplateCatalog.find(({ id }) => id === 'leaf_earring')!
  await createDesignFromLayout({ ...selectTemplate(template, gridProvider.getState().beadSize!), paramB: 40 })
  // White beads turn red while the holes stay, so that a bead lost in the conversion would show up
  // in the comparison.
  const leaf = mapCells(openGrid(), (colour) => (colour === opaqueWhite ? red : colour))
  beginWithGrid({ grid: leaf })
  // Only the width is passed. The length of 40 has to be worked out from the open grid, or the
  // leaf would get another shape.
  expect(await convert.applyEarringTemplate('leafEarring', 5, vi.fn())).toBe(5)
  expect([size(), openGrid(), undoSteps()]).toEqual(['83 x 50', leaf, 1])
})

test('beads are asked for before a new earring takes their place', async () => {
  const grid = openGrid()
  const confirm = vi.fn(async () => false)
  expect(await convert.applyEarringTemplate('triangle', 4, confirm)).toBeNull()
  expect([openGrid(), currentStitch().style]).toEqual([grid, 'loom'])
  confirm.mockResolvedValue(true)
  expect(await convert.applyEarringTemplate('triangle', 4, confirm)).toBe(4)
  expect([size(), convert.detectedEarringTemplate()]).toEqual(['3 x 14', 'triangle'])

  // The wish for 2 is raised to the minimum of 3, and a triangle that is already open is resized
  // without asking.
  expect(await convert.applyEarringTemplate('triangle', 2, confirm)).toBe(3)
  expect(await convert.applyEarringTemplate('russianLeafEarring', 15, confirm)).toBe(15)
  // Both questions came from the red loom design. The triangle that followed had no coloured beads
  // and no unsaved work, so the Russian leaf replaced it without a third.
  expect([size(), confirm.mock.calls.length]).toEqual(['26 x 15', 2])
})
