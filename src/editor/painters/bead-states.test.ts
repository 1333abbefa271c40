/*
 * Pins down the fading of beads while a piece is woven or recorded. Both tests run statesOfBeads
 * on a grid of three rows and one column, so that cell index and row number are the same, and look
 * the resulting indices up in beadStates.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { inactiveTutorial, type TutorialVisibilityMode } from '../state/tutorial-mode'
import { beadStates, statesOfBeads } from './bead-states'
import { shownPattern } from './shown-pattern.fixture'

const step = (row: number) => ({
  label: '',
  colorRuns: [],
  direction: 'left' as const,
  lineIndex: row,
  startOffset: 0,
  beadCount: 1,
  positions: [{ row, column: 0 }],
  beadGroups: [],
  inReadingOrder: true,
})
const pattern = shownPattern({ grid: filledGrid(3, 1), style: 'loom' })
const alphas = (states: Uint8Array | null) => Array.from(states ?? [], (state) => beadStates[state].alpha)

test.each<[TutorialVisibilityMode, number[]]>([
  ['activeRowOnly', [38, 255, 26]],
  ['completedBeadsVisible', [100, 255, 26]],
  ['allBeadsVisible', [204, 255, 204]],
])('while a step is woven, the others fade: %s', (weavingVisibility, expected) => {
  // Step 1 is current: row 0 is woven, row 1 is focused and row 2 still waits, which gives the
  // three expected values their order.
  const weaving = { ...inactiveTutorial, isActive: true, steps: [0, 1, 2].map(step), currentStepIndex: 1 }
  const states = statesOfBeads({ ...pattern, weaving, weavingVisibility })!
  expect(alphas(states)).toEqual(expected)
  expect(beadStates[states[1]].isFocused).toBe(true)
})

test('recorded steps fade, and numbers take the place of letters', () => {
  const steps = [0, 1].map((index) => ({ indices: [index], label: null, rtl: false }))
  const recording = { isRecording: true, steps, currentStepIndex: 1, redoStack: [], rows: 3, columns: 1 }
  const states = statesOfBeads({ ...pattern, recording })!
  // Cell 0 belongs to an earlier step and fades to 51. Cell 1 is in the current step, and cell 2
  // is in none, so it keeps state 0, the plain bead.
  expect(alphas(states)).toEqual([51, 255, 255])
  expect(Array.from(states, (state) => beadStates[state].isNumbered)).toEqual([true, true, false])
})
