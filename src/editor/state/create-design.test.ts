/*
 * Checks that cleared and newly created designs can still be painted within their shape, and that
 * a new one opens upright. The stores are not reset between tests, so each case opens a design of
 * its own. Creating one also discards the stored session, which is why a local cloud is connected
 * first.
 */
import 'fake-indexeddb/auto'
import { beforeAll, expect, test } from 'vitest'
import { noBead, opaqueWhite } from '../../basics/argb'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { firstChoice, selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import { gridRotationProvider, rotateGridView } from '../view/view-transform'
import { clearPattern, createDesignFromLayout, createNewGrid } from './create-design'
import { beginWithGrid } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { paintCell } from './painting'
import { applyStaggerLayout, currentStitch, setEditorStitchStyle } from './stitch-state'

const red = 0xffff0000

beforeAll(async () => connectCloud(await openLocalCloud()))

// Each case lists the template, the colour of a cleared bead, and what a cell at column 14 holds
// after an attempt to paint it. Loom has no locked outline, so its beads become empty and that
// cell takes the paint.
test.each([
  ['loom', noBead, red],
  ['crochet_rope', opaqueWhite, noBead],
  ['russian_leaf_earring', opaqueWhite, noBead],
])('a cleared %s can be painted, inside its shape', (id, cleared, outside) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  const { style, layout, grid } = newPiece(selectTemplate(template, firstChoice.beadSize))
  setEditorStitchStyle(style)
  // clearPattern reads from this layout whether empty cells are locked, and so whether beads turn
  // white or empty.
  applyStaggerLayout(layout)
  beginWithGrid({ grid })
  // The first cell of the second row belongs to the outline of all three pieces.
  paintCell(1, 0, red)
  clearPattern()
  // The count is zero because clearing also drops the step of the bead painted just before.
  expect([openGrid()[1][0], gridProvider.getState().history.undo.length]).toEqual([cleared, 0])
  paintCell(1, 0, red)
  paintCell(id === 'crochet_rope' ? 3 : 0, 14, red)
  expect([openGrid()[1][0], openGrid()[id === 'crochet_rope' ? 3 : 0][14]]).toEqual([red, outside])
})

// A triangle is a shaped piece and falls back to loom. A Russian leaf stays brick but loses its
// outline.
test.each([
  ['peyote_2drop', 'peyote'],
  ['russian_leaf_earring', 'brick'],
  ['triangle_earring', 'loom'],
])('an empty grid of any size after a %s can be painted: it is %s', async (id, style) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  await createDesignFromLayout(selectTemplate(template, firstChoice.beadSize))
  await createNewGrid(7, 9)
  // This is the far corner of the 7 x 9 grid, a cell that a leftover outline could have locked.
  paintCell(6, 8, red)
  expect([currentStitch().style, openGrid()[6][8]]).toEqual([style, red])
})

test('another design begins upright', async () => {
  // The view is turned first, so that a rotation of 0 proves a reset.
  rotateGridView()
  await createNewGrid()
  expect(gridRotationProvider.getState()).toBe(0)
})
