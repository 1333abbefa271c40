/*
 * Checks the star edits on the open grid of a star with five squares: copying a face, repeating
 * the first square and mirroring a face. The edits act on shared editor state, so a test first
 * sets the stitch and layout and then begins with a grid.
 */
import { expect, test } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { type Grid, withBead } from '../../basics/grid'
import { applyGridTemplate } from '../../stitch/templates/grid-template'
import { star5PinLayout } from '../../stitch/templates/layout-builders'
import { pinStarTemplate } from '../../stitch/templates/star-templates'
import { beginWithGrid } from './edit-pipeline'
import { openGrid } from './grid-store'
import { copyFirstSquareToAll, copyStarSide, mirrorStarSide } from './star-edits'
import { applyStaggerLayout, setEditorStitchStyle } from './stitch-state'

const red = 0xffff0000
const white = applyGridTemplate([], pinStarTemplate(4, 5))

/** The red beads of a star, as "row,column". */
const redBeads = (grid: Grid = openGrid()) =>
  grid.flatMap((cells, row) =>
    [...cells].flatMap((colour, column) => (colour === red ? [`${row},${column}`] : [])),
  )

test('beads of one face are copied behind themselves, to the other squares or into the mirror', () => {
  setEditorStitchStyle('warpedSquare')
  applyStaggerLayout(star5PinLayout)
  beginWithGrid({ grid: withBead(white, 0, 1, red), warpedSquareSideRowCount: 4 })
  // The second copy finds the other face already equal, so it changes nothing and returns false.
  expect([copyStarSide('front'), copyStarSide('front')]).toEqual([true, false])
  expect(redBeads()).toEqual(['0,1', '3,10'])
  copyFirstSquareToAll()
  // The first square now has two red beads, and five squares with two each make ten.
  expect(redBeads()).toHaveLength(10)
})

test('a face in the mirror is itself again when it is mirrored twice', () => {
  let number = opaqueWhite
  // Gives each bead its own colour, so that any bead out of place shows. Empty cells stay empty.
  const numbered = white.map((cells) => cells.map((colour) => (colour ? number-- : colour)))
  // No stitch or layout is set here; the test builds on those of the test before.
  beginWithGrid({ grid: numbered, warpedSquareSideRowCount: 4 })
  expect(mirrorStarSide('back')).toBe(true)
  expect(openGrid()).not.toEqual(numbered)
  mirrorStarSide('back')
  expect(openGrid()).toEqual(numbered)
})
