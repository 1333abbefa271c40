/*
 * Checks which part of a star is shown, first by the user's choice and then under guided weaving,
 * which overrides that choice. The tests only change the stores and read the lens, since the lens
 * follows them through its subscriptions.
 */
import { beforeEach, expect, test } from 'vitest'
import type { WordChartStep } from '../../instructions/word-chart/step-model'
import { star5PinLayout } from '../../stitch/templates/layout-builders'
import { selectStarFace, selectStarSquare, starLensProvider, starToolbarVisibleProvider } from './star-lens'
import { applyStaggerLayout } from './stitch-state'
import { inactiveTutorial, tutorialModeProvider } from './tutorial-mode'

const lens = starLensProvider.getState
const stepOn = (...rows: number[]) =>
  ({ positions: rows.map((row) => ({ row, column: 0 })) }) as Partial<WordChartStep> as WordChartStep

beforeEach(() => {
  // Guided weaving must end first, because while it is active `selectStarFace` shows the woven
  // square instead.
  tutorialModeProvider.setState(inactiveTutorial)
  applyStaggerLayout(star5PinLayout)
  selectStarFace('front')
})

test('a star shows its faces and the squares that it has', () => {
  selectStarFace('back')
  // A star with five pins has the squares 0 to 4, so 5 is ignored and the back stays.
  selectStarSquare(5)
  expect(lens().shows).toBe('back')
  selectStarSquare(4)
  expect(lens()).toEqual({ shows: 'warpedSquare', square: 4 })
  applyStaggerLayout(null)
  expect(lens()).toEqual({ shows: 'front', square: 0 })
})

test('while a star is woven, the square of the present step stays in view', () => {
  const steps = [stepOn(2), stepOn(), stepOn(), stepOn(13)]
  // Step 2 has no beads. At distance 1 the later step is tried first: row 13 lies in square 3, as
  // 13 / 4 rounds down to 3.
  tutorialModeProvider.setState({ isActive: true, steps, currentStepIndex: 2 })
  selectStarFace('back')
  expect([lens(), starToolbarVisibleProvider.getState()]).toEqual([
    { shows: 'warpedSquare', square: 3 },
    true,
  ])
  // From step 1 the nearest beads are in step 0, where row 2 gives square 0.
  tutorialModeProvider.setState({ currentStepIndex: 1 })
  expect(lens().square).toBe(0)
})
