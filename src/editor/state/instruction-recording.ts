import { isEmptyBeadColor, noBead } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { colorCounts } from '../../colour/used-colours'
import { parseCustomInstructions } from '../../instructions/word-chart/custom-instructions'
import type { CustomInstructionStep, CustomInstructions } from '../../instructions/word-chart/step-model'
import { gridProvider, openGrid, openGridSize } from './grid-store'
import { currentDesignProvider, gridGenerationProvider } from './open-design'

/** Reading steps that the user records by touching beads. */
export interface InstructionRecordingState {
  readonly isRecording: boolean
  readonly steps: readonly CustomInstructionStep[]
  readonly currentStepIndex: number
  /** Beads that were undone, the latest last. */
  readonly redoStack: readonly number[]
  /** The size of the grid when recording began. */
  readonly rows: number
  readonly columns: number
}

export const noRecording: InstructionRecordingState = {
  isRecording: false,
  steps: [],
  currentStepIndex: 0,
  redoStack: [],
  rows: 0,
  columns: 0,
}

export const recordingProvider = createStore<InstructionRecordingState>(noRecording)

const emptyStep: CustomInstructionStep = { indices: [], label: null, rtl: false }

/**
 * Null when there is no paused recording. `fits` is true while the grid has the size that it had when recording began.
 */
export function pausedRecording(): { readonly fits: boolean } | null {
  const { isRecording, steps, rows, columns } = recordingProvider.getState()
  if (isRecording || !steps.some(({ indices }) => indices.length > 0)) return null
  const now = openGridSize()
  return { fits: now.rows === rows && now.columns === columns }
}

/**
 * Starts adding touched beads to the current step. Continues a paused recording or the design's saved steps if the size
 * of the grid is the same.
 */
export function startRecording(): void {
  if (pausedRecording()?.fits) {
    recordingProvider.setState({ isRecording: true })
    return
  }
  const { rows, columns } = openGridSize()
  const stored = customInstructionsForDesign()
  const isSameSize = stored?.rows === rows && stored.columns === columns
  const steps = isSameSize && stored.steps.length > 0 ? stored.steps : [emptyStep]
  recordingProvider.setState({ ...noRecording, isRecording: true, steps, rows, columns })
}

/** Changes only the current step. */
function changeStep(change: (step: CustomInstructionStep) => CustomInstructionStep, redoStack?: number[]) {
  recordingProvider.setState((state) => ({
    ...state,
    steps: state.steps.map((step, index) => (index === state.currentStepIndex ? change(step) : step)),
    redoStack: redoStack ?? state.redoStack,
  }))
}

/** Ignores beads that already belong to this step or an earlier one. */
export function addBeadToCurrentStep({ row, column }: CellReference): void {
  const { steps, currentStepIndex, columns } = recordingProvider.getState()
  const bead = row * columns + column
  const isTaken = steps.slice(0, currentStepIndex + 1).some(({ indices }) => indices.includes(bead))
  if (isTaken || isEmptyBeadColor(openGrid()[row]?.[column] ?? noBead)) return
  changeStep((step) => ({ ...step, indices: [...step.indices, bead] }), [])
}

/** Moves to the next step, or adds one after the last. */
export function nextStep(): void {
  recordingProvider.setState(({ steps, currentStepIndex }) => ({
    steps: currentStepIndex + 1 < steps.length ? steps : [...steps, emptyStep],
    currentStepIndex: currentStepIndex + 1,
    redoStack: [],
  }))
}

export function previousStep(): void {
  recordingProvider.setState(({ currentStepIndex }) => ({
    currentStepIndex: Math.max(0, currentStepIndex - 1),
    redoStack: [],
  }))
}

export function undoBead(): void {
  const { steps, currentStepIndex, redoStack } = recordingProvider.getState()
  const bead = steps[currentStepIndex]?.indices.at(-1)
  if (bead === undefined) return
  changeStep((step) => ({ ...step, indices: step.indices.slice(0, -1) }), [...redoStack, bead])
}

export function redoBead(): void {
  const { redoStack } = recordingProvider.getState()
  const bead = redoStack.at(-1)
  if (bead === undefined) return
  changeStep((step) => ({ ...step, indices: [...step.indices, bead] }), redoStack.slice(0, -1))
}

export const setStepLabel = (label: string) => changeStep((step) => ({ ...step, label: label || null }))
export const toggleStepDirection = () => changeStep((step) => ({ ...step, rtl: !step.rtl }))

/** The number of beads in the steps, and the total number of beads. */
export function recordedCoverage(): { readonly covered: number; readonly total: number } {
  const { steps } = recordingProvider.getState()
  const covered = new Set(steps.flatMap(({ indices }) => indices)).size
  return { covered, total: [...colorCounts(openGrid()).values()].reduce((sum, count) => sum + count, 0) }
}

/** Ends recording. Returns the steps that contain beads, or null when there are none. */
export function finishRecording(): CustomInstructions | null {
  const { rows, columns, steps } = recordingProvider.getState()
  const filled = steps.filter(({ indices }) => indices.length > 0)
  cancelRecording()
  return filled.length > 0 ? { rows, columns, steps: filled } : null
}

/** Keeps the steps until recording continues. */
export function pauseRecording(): void {
  recordingProvider.setState({ isRecording: false })
}

/** Discards the recorded steps. */
export function cancelRecording(): void {
  recordingProvider.setState(noRecording)
}

gridGenerationProvider.subscribe(pauseRecording)

/** The recorded steps of the open design, or null. */
export function customInstructionsForDesign(): CustomInstructions | null {
  return (
    parseCustomInstructions(gridProvider.getState().customInstructionsJson) ??
    parseCustomInstructions(currentDesignProvider.getState()?.customInstructionsJson)
  )
}
