import { createStore } from '../../basics/store'
import { parseCustomInstructions } from '../../instructions/word_chart/custom-instructions'
import type { CustomInstructionStep, CustomInstructions } from '../../instructions/word_chart/step-model'
import { gridProvider } from './grid-store'
import { currentDesignProvider, gridGenerationProvider } from './open-design'

/** Reading steps that the user writes down by touching the beads. */
export interface InstructionRecordingState {
  readonly isRecording: boolean
  readonly steps: readonly CustomInstructionStep[]
  readonly currentStepIndex: number
  /** Beads that were taken back, the latest last. */
  readonly redoStack: readonly number[]
  /** Of the grid when recording began. */
  readonly rows: number
  readonly columns: number
}

const idle: InstructionRecordingState = {
  isRecording: false,
  steps: [],
  currentStepIndex: 0,
  redoStack: [],
  rows: 0,
  columns: 0,
}

export const recordingProvider = createStore<InstructionRecordingState>(idle)

/** Forgets what was recorded. */
export function cancelRecording(): void {
  recordingProvider.setState(idle)
}

gridGenerationProvider.subscribe(cancelRecording)

/** The steps that were written down for the open design, if there are any. */
export function customInstructionsForDesign(): CustomInstructions | null {
  return (
    parseCustomInstructions(currentDesignProvider.getState()?.customInstructionsJson) ??
    parseCustomInstructions(gridProvider.getState().customInstructionsJson)
  )
}
