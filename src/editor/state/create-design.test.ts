import { expect, test } from 'vitest'
import { noBead, opaqueWhite } from '../../colour/argb'
import { firstChoice, selectTemplate } from '../../stitch/new_design/new-design-choice'
import { newPiece } from '../../stitch/new_design/new-piece'
import { stitchTemplateCatalog } from '../../stitch/templates/template-catalogue'
import { clearPattern } from './create-design'
import { beginWithGrid } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { paintCell } from './painting'
import { applyStaggerLayout, setEditorStitchStyle } from './stitch-state'

const red = 0xffff0000

test.each([
  ['loom', noBead, red],
  ['crochet_rope', opaqueWhite, noBead],
  ['russian_leaf_earring', opaqueWhite, noBead],
])('a cleared %s can be painted, inside its shape', (id, cleared, outside) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  const { style, layout, grid } = newPiece(selectTemplate(template, firstChoice.beadSize))
  setEditorStitchStyle(style)
  applyStaggerLayout(layout)
  beginWithGrid({ grid })
  // The first bead of the second row belongs to all three pieces, the last of the fourth only to the loom.
  paintCell(1, 0, red)
  clearPattern()
  expect([openGrid()[1][0], gridProvider.getState().history.undo.length]).toEqual([cleared, 0])
  paintCell(1, 0, red)
  paintCell(id === 'crochet_rope' ? 3 : 0, 14, red)
  expect([openGrid()[1][0], openGrid()[id === 'crochet_rope' ? 3 : 0][14]]).toEqual([red, outside])
})
