/*
 * Records beads on a small grid, then follows the recording through a pause, a stored session and
 * a change of design. Bead 5 is row 1 × 3 columns + column 2.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { activeToolbarProvider } from '../tools/tools'
import { openInEditor } from './incoming-design'
import {
  addBeadToCurrentStep,
  noRecording,
  pausedRecording,
  recordingProvider,
  startRecording,
} from './instruction-recording'
import { stitchOf } from './stitch-state'
import { mirrorToolbarOpenProvider } from './tool-modes'
import { hasUnsavedWork } from './unsaved-work'
import { restoreEditorWorkingState, writeCurrentWork } from './working-state'

const openWhite = () => openInEditor({ grid: filledGrid(2, 3, 0xffffffff), stitch: stitchOf('loom', null) })
const recorded = () => recordingProvider.getState().steps.map(({ indices }) => indices)

test('an order that is being written down outlives another tool and a reload, and goes with its design alone', async () => {
  await openWhite()
  startRecording()
  addBeadToCurrentStep({ row: 1, column: 2 })
  mirrorToolbarOpenProvider.setState(true)
  expect([activeToolbarProvider.getState(), pausedRecording()]).toEqual(['mirror', { fits: true }])
  // The grid still has its recorded size, so this continues the paused step, and bead 0 joins bead
  // 5 in one step instead of opening another.
  startRecording()
  addBeadToCurrentStep({ row: 0, column: 0 })

  await writeCurrentWork()
  // Emptying the store after the write proves that the steps below come from the stored work.
  recordingProvider.setState(noRecording, true)
  await restoreEditorWorkingState()
  expect([activeToolbarProvider.getState(), recorded()]).toEqual(['instructionRecording', [[5, 0]]])
  expect(hasUnsavedWork()).toBe(true)
  // Opening a design ends in cancelRecording, which empties the steps.
  await openWhite()
  expect([recorded(), hasUnsavedWork()]).toEqual([[], false])
})
