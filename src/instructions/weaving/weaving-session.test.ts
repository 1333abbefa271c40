import { beforeEach, expect, test } from 'vitest'
import { filledGrid, withBead } from '../../basics/grid'
import { gridProvider, openGrid } from '../../editor/state/grid-store'
import { openInEditor } from '../../editor/state/incoming-design'
import { paintCell } from '../../editor/state/painting'
import { stitchOf } from '../../editor/state/stitch-state'
import { preTransformGrid, tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { newDesignDocument } from '../../model/design-document'
import { firstChoice, selectTemplate } from '../../stitch/new_design/new-design-choice'
import { newPiece } from '../../stitch/new_design/new-piece'
import { stitchTemplateCatalog } from '../../stitch/new_design/template-catalogue'
import type { Piece } from '../../stitch/piece'
import { pieceOf } from '../../stitch/piece'
import { stepIndexForRow } from './step-lookup'
import { loadProgress } from './weaving-progress'
import {
  changeReading,
  currentPlace,
  jumpToStep,
  setClassicReadingMode,
  startTutorialWithDesign,
  stepForward,
  stopGuidedWeaving,
} from './weaving-session'

const red = 0xffff0000
const weaving = () => tutorialModeProvider.getState()
const currentStep = () => weaving().steps[weaving().currentStepIndex]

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
const resume = (id: string | null) => startTutorialWithDesign(id, { resumeSavedStepStyle: true })

beforeEach(() => open(pieceOf(filledGrid(3, 3, red)), null))

test('weaving goes on with the same bead in the same order, until another bead is woven', async () => {
  await open(peyote)
  startTutorialWithDesign('rose')
  changeReading({ isTubular: true })
  jumpToStep(11)
  await open(pieceOf(filledGrid(4, 4, red)), 'lily')
  expect(weaving()).toMatchObject({ isActive: false, steps: [] })

  await open(peyote)
  resume('rose')
  expect(weaving()).toMatchObject({ isActive: true, currentStepIndex: 11, isTubular: true })
  stopGuidedWeaving()
  paintCell(0, 0)
  resume('rose')
  expect(weaving()).toMatchObject({ currentStepIndex: 0, isTubular: true })
})

test.each(['rose', null])('a leaf is opened out for weaving and comes out as it went in: %s', async (id) => {
  await open(leaf, id)
  const grid = openGrid()
  startTutorialWithDesign(id)
  stepForward()
  expect([openGrid().length, preTransformGrid.getState()]).toEqual([26, grid])
  stopGuidedWeaving({ savesProgress: true })
  expect(openGrid()).toEqual(grid)

  resume(id)
  expect(weaving().currentStepIndex).toBe(1)
  await open(peyote, 'lily')
  expect(openGrid()).toEqual(peyote.grid)
  expect(loadProgress(id)?.currentStepIndex).toBe(1)
})

test('a leaf that was recoloured begins anew, with its new colour', async () => {
  await open(leaf)
  startTutorialWithDesign('rose')
  jumpToStep(30)
  stopGuidedWeaving({ savesProgress: true })
  await open({ ...leaf, grid: withBead(leaf.grid, 0, 13, red) })
  resume('rose')
  expect(weaving().currentStepIndex).toBe(0)
  expect(openGrid()[0][13]).toBe(red)
})

test.each(['warped_square', 'triangle_earring', 'fringe_earring', 'peyote_2drop', 'brick_1drop'])(
  '%s: whatever way it is read, the next bead stays the same',
  async (id) => {
    const piece = fromTemplate(id)
    await open({ ...piece, grid: piece.grid.map((cells) => cells.map(() => red)) })
    startTutorialWithDesign('rose')
    jumpToStep(17)
    const { bead } = currentPlace()!
    const holdsBead = () => expect(currentStep().positions).toContainEqual(bead)
    setClassicReadingMode(false)
    holdsBead()
    setClassicReadingMode(true)
    const place = currentPlace()
    changeReading({ stepSize: 1 }, place)
    expect(currentStep().positions[0]).toEqual(bead)
    changeReading({ stepSize: 0, tutorialStyle: 'evenOdd', startFromWidestRow: true }, place)
    holdsBead()
    changeReading(
      { tutorialStyle: piece.style === 'peyote' ? 'evenOdd' : 'rowByRow', startFromWidestRow: false },
      place,
    )
    expect(weaving().currentStepIndex).toBe(17)
  },
)

test('an old record knows only its row', () => {
  const steps = [2, 2, 5].map((lineIndex) => ({ lineIndex })) as never
  expect([3, 9, 2].map((row) => stepIndexForRow(steps, row))).toEqual([2, 0, 0])
  expect(stepIndexForRow([], 1)).toBe(-1)
})

test('weaving leaves nothing to undo', async () => {
  await open(leaf)
  startTutorialWithDesign('rose')
  stopGuidedWeaving()
  expect(gridProvider.getState().history.undo).toEqual([])
})
