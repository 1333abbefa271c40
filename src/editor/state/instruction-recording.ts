import { createStore } from '../../basics/store'
import type { CustomInstructionStep } from '../../instructions/word_chart/step-model'
import { gridGenerationProvider } from './open-design'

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
