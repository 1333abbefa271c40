/*
 * Runs the weaving session against the editor's own stores. A test typically opens a piece, starts
 * weaving and moves to a step, then stops, leaves or alters the piece and checks where weaving
 * goes on. The place travels through the saved progress record, which is matched to the open grid
 * by the cells that hold beads. The stores are shared between tests, so each one begins by leaving
 * the design of the one before.
 */
import { beforeEach, expect, test } from 'vitest'
import { noBead } from '../../basics/argb'
import { filledGrid, withBead } from '../../basics/grid'
import { gridProvider, openGrid } from '../../editor/state/grid-store'
import { openInEditor } from '../../editor/state/incoming-design'
import { paintCell } from '../../editor/state/painting'
import { stitchOf } from '../../editor/state/stitch-state'
import { preTransformGrid, tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { restoreEditorWorkingState, writeCurrentWork } from '../../editor/state/working-state'
import { newDesignDocument } from '../../model/design-document'
import type { Piece } from '../../stitch/piece'
import { pieceOf } from '../../stitch/piece'
import { firstChoice, selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import { stepIndexForRow } from './step-lookup'
import { loadProgress, moveProgress } from './weaving-progress'
import {
  changeReading,
  currentPlace,
  jumpToStep,
  setClassicReadingMode,
  startTutorialWithDesign,
  stepForward,
  stepToResume,
  stopGuidedWeaving,
} from './weaving-session'

const red = 0xffff0000
const weaving = () => tutorialModeProvider.getState()
const currentStep = () => weaving().steps[weaving().currentStepIndex]

/**
 * A null id opens the piece as unsaved work without a document. With an id the document is needed,
 * because startTutorialWithDesign returns early when it gets an id and no design is open.
 */
const open = (piece: Piece, id: string | null = 'rose') =>
  openInEditor({
    grid: piece.grid,
    stitch: stitchOf(piece.style, piece.layout),
    document: id
      ? newDesignDocument({ id, name: id, grid: piece.grid, stitchStyle: piece.style, createdAt: new Date() })
      : null,
  })

const fromTemplate = (id: string) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  return newPiece(selectTemplate(template, firstChoice.beadSize))
}
const leaf = fromTemplate('leaf_earring')
const peyote = pieceOf(filledGrid(10, 12, red), { style: 'peyote' })
/**
 * The flag concerns the reading options only. The saved step is taken up without it too, as long
 * as the beads match.
 */
const resume = (id: string | null) => startTutorialWithDesign(id, { resumeSavedStepStyle: true })

// Opening a design ends weaving that the previous test left active and resets the tutorial state.
beforeEach(() => open(pieceOf(filledGrid(3, 3, red)), null))

test('weaving goes on with the same bead in the same order, until another bead is woven', async () => {
  await open(peyote)
  startTutorialWithDesign('rose')
  changeReading({ isTubular: true })
  jumpToStep(11)
  // Leaving the design saves step 11 under "rose" and then clears the session, so no explicit stop
  // is needed here.
  await open(pieceOf(filledGrid(4, 4, red)), 'lily')
  expect(weaving()).toMatchObject({ isActive: false, steps: [] })

  await open(peyote)
  resume('rose')
  expect(weaving()).toMatchObject({ isActive: true, currentStepIndex: 11, isTubular: true })
  stopGuidedWeaving()
  paintCell(0, 0)
  resume('rose')
  // The changed cell makes the saved step invalid, but the reading options still come from the
  // record. That is why isTubular survives while the index returns to 0.
  expect(weaving()).toMatchObject({ currentStepIndex: 0, isTubular: true })
})

test.each(['rose', null])('a leaf is opened out for weaving and comes out as it went in: %s', async (id) => {
  await open(leaf, id)
  const grid = openGrid()
  startTutorialWithDesign(id)
  stepForward()
  // While the leaf is opened out to 26 rows, the folded grid waits in preTransformGrid. Progress
  // is hashed from that folded grid, so it still matches after the leaf is folded back.
  expect([openGrid().length, preTransformGrid.getState()]).toEqual([26, grid])
  stopGuidedWeaving({ savesProgress: true })
  expect(openGrid()).toEqual(grid)

  resume(id)
  expect(weaving().currentStepIndex).toBe(1)
  await open(peyote, 'lily')
  // The leaf has to be folded back before the new design opens. Done later, it would overwrite the
  // beads of "lily".
  expect(openGrid()).toEqual(peyote.grid)
  // Unsaved work loses its progress when another design is opened, because the next unsaved work must start at its
  // first bead.
  expect(loadProgress(id)?.currentStepIndex).toBe(id ? 1 : undefined)
})

test('unsaved work keeps its place when it comes back, and when it is saved', async () => {
  await open(peyote, null)
  startTutorialWithDesign(null)
  jumpToStep(5)
  stopGuidedWeaving({ savesProgress: true })
  // Index 5 is the sixth step, yet its card says R7, so a label cannot be worked out from the
  // index.
  expect(stepToResume(null)).toEqual({ index: 5, label: 'R7' })
  await writeCurrentWork()
  await restoreEditorWorkingState()
  expect(stepToResume(null)?.index).toBe(5)
  await moveProgress(null, 'rose')
  // The same beads are still open, so the moved record matches under its new id, and nothing
  // remains under the old one.
  expect([stepToResume(null), stepToResume('rose')?.index]).toEqual([null, 5])
})

test('a leaf that was recoloured goes on with its new colour; one with another shape begins anew', async () => {
  await open(leaf)
  startTutorialWithDesign('rose')
  jumpToStep(30)
  stopGuidedWeaving({ savesProgress: true })
  // Only the colour of this cell changes, so the shape hash stays equal and step 30 remains valid.
  // Taking the bead away further down changes the hash and drops the place.
  await open({ ...leaf, grid: withBead(leaf.grid, 0, 13, red) })
  resume('rose')
  expect(weaving().currentStepIndex).toBe(30)
  expect(openGrid()[0][13]).toBe(red)
  stopGuidedWeaving({ savesProgress: true })
  await open({ ...leaf, grid: withBead(leaf.grid, 0, 13, noBead) })
  expect(stepToResume('rose')).toBeNull()
  resume('rose')
  expect(weaving().currentStepIndex).toBe(0)
})

test.each(['warped_square', 'triangle_earring', 'fringe_earring', 'peyote_2drop', 'brick_1drop'])(
  '%s: whatever way it is read, the next bead stays the same',
  async (id) => {
    const piece = fromTemplate(id)
    // Fills the empty cells too, so that the pieces differ in stitch and layout but not in gaps.
    await open({ ...piece, grid: piece.grid.map((cells) => cells.map(() => red)) })
    startTutorialWithDesign('rose')
    jumpToStep(17)
    const { bead } = currentPlace()!
    const holdsBead = () => expect(currentStep().positions).toContainEqual(bead)
    setClassicReadingMode(false)
    holdsBead()
    setClassicReadingMode(true)
    // The later changes all get this one place. By default, each would start from wherever the
    // previous reading had led.
    const place = currentPlace()
    changeReading({ stepSize: 1 }, place)
    // With one bead per step, the step must be exactly this bead, not just contain it.
    expect(currentStep().positions[0]).toEqual(bead)
    changeReading({ stepSize: 0, tutorialStyle: 'evenOdd', startFromWidestRow: true }, place)
    holdsBead()
    changeReading(
      { tutorialStyle: piece.style === 'peyote' ? 'evenOdd' : 'rowByRow', startFromWidestRow: false },
      place,
    )
    // Back in the stitch's default style, the same bead must lead to the step where the test
    // began.
    expect(weaving().currentStepIndex).toBe(17)
  },
)

test('an old record knows only its row', () => {
  const steps = [2, 2, 5].map((lineIndex) => ({ lineIndex })) as never
  // Row 3 has no step, so the next row that has one is taken, at index 2. Row 9 lies beyond the
  // last step and gives 0. Row 2 has two steps and gives the first.
  expect([3, 9, 2].map((row) => stepIndexForRow(steps, row))).toEqual([2, 0, 0])
  // Without steps the result is -1, which savedStepIndex raises to 0.
  expect(stepIndexForRow([], 1)).toBe(-1)
})

test('weaving leaves nothing to undo', async () => {
  await open(leaf)
  startTutorialWithDesign('rose')
  stopGuidedWeaving()
  // Opening the leaf out and folding it back both replace the grid, and neither may leave an undo
  // entry.
  expect(gridProvider.getState().history.undo).toEqual([])
})
