import { rowCount } from '../../basics/grid'
import { letterTable } from '../../colour/bead-letters'
import { setGrid } from '../../editor/state/edit-pipeline'
import { openGrid } from '../../editor/state/grid-store'
import { customInstructionsForDesign } from '../../editor/state/instruction-recording'
import { beforeLeavingDesign, currentDesignProvider } from '../../editor/state/open-design'
import { hideTracingImage } from '../../editor/state/tracing-image'
import {
  classicReadingMode,
  inactiveTutorial,
  pickupGrouping,
  preTransformGrid,
  type TutorialModeState,
  tutorialModeProvider,
} from '../../editor/state/tutorial-mode'
import { openPattern } from '../../editor/view/open-canvas'
import { layoutOf, type Piece } from '../../stitch/piece'
import { pickupGroupingDefault } from '../word-chart/line-groups'
import type { ReadingOptions, TutorialStyle } from '../word-chart/reading-options'
import type { WordChartStep } from '../word-chart/step-model'
import { generateWordChartSteps, wovenPiece } from '../word-chart/word-chart'
import { firstStepRow, type PlaceInPiece, placeOfStep, stepAtPlace, stepIndexForRow } from './step-lookup'
import {
  hasGridChanged,
  loadProgress,
  saveProgress,
  type TutorialProgress,
  writeProgress,
} from './weaving-progress'

interface StartOptions {
  /** Starts with the first step, even when there is saved progress. */
  readonly forceRestart?: boolean
  /** Keeps the step style of the saved progress. */
  readonly resumeSavedStepStyle?: boolean
}

/** Starts weaving the open design. Resumes the saved progress if the beads are still the same. */
export function startTutorialWithDesign(
  designId: string | null,
  { forceRestart = false, resumeSavedStepStyle = false }: StartOptions = {},
): void {
  if (designId !== null && !currentDesignProvider.getState()) return
  restoreLeafGrid()
  hideTracingImage()
  const piece = openPattern()
  const progress = forceRestart ? null : loadProgress(designId)
  const options = startingOptions(piece, progress, resumeSavedStepStyle)
  const resumed = progress !== null && !hasGridChanged(progress, piece.grid) ? progress : null
  pickupGrouping.setState(pickupGroupingDefault(piece), true)

  openOutLeaf(piece)
  const steps = generateSteps(options)
  const index = resumed ? savedStepIndex(steps, resumed) : 0
  tutorialModeProvider.setState({
    ...options,
    isActive: true,
    steps,
    currentStepIndex: index,
    currentRow: steps[index]?.lineIndex ?? firstStepRow(steps),
    showingEvenBeads: resumed?.showingEvenBeads ?? true,
    currentDesignId: designId,
    stitchStyle: piece.style,
    totalRows: rowCount(openGrid()),
  })
}

/** The step at which the weaver stopped, with the label on its card. */
export interface StepToResume {
  readonly index: number
  readonly label: string
}

/** Null without saved progress, or when the beads to weave have changed since. */
export function stepToResume(designId: string | null): StepToResume | null {
  const piece = openPattern()
  const progress = loadProgress(designId)
  if (!progress || hasGridChanged(progress, piece.grid)) return null
  const steps = generateSteps(
    startingOptions(piece, progress, true),
    wovenPiece(piece, customInstructionsForDesign()),
  )
  const index = savedStepIndex(steps, progress)
  return steps[index] ? { index, label: steps[index].label } : null
}

function savedStepIndex(steps: readonly WordChartStep[], progress: TutorialProgress): number {
  const { currentStepIndex, currentRow } = progress
  if (currentStepIndex >= 0 && currentStepIndex < steps.length) return currentStepIndex
  return Math.max(0, stepIndexForRow(steps, currentRow))
}

/** The last used options. The step style is reset to the stitch's default unless the saved one is resumed. */
function startingOptions(
  piece: Piece,
  progress: TutorialProgress | null,
  resumesStyle: boolean,
): ReadingOptions {
  const { style } = piece
  const options = readingOptions({ ...tutorialModeProvider.getState(), ...progress })
  const isRope = style === 'crochet' && layoutOf(piece).variant === 'rope'
  const loomStartFromBottom = options.loomStartFromBottom || (isRope && !progress)
  const defaultStyle: TutorialStyle = style === 'peyote' ? 'evenOdd' : 'rowByRow'
  const keepsStyle = progress !== null && resumesStyle && style !== 'crochet'
  return keepsStyle
    ? options
    : { ...options, loomStartFromBottom, tutorialStyle: defaultStyle, isTubular: false }
}

const readingOptions = (state: ReadingOptions): ReadingOptions => ({
  tutorialStyle: state.tutorialStyle,
  isTubular: state.isTubular,
  startFromWidestRow: state.startFromWidestRow,
  combineStartingRow: state.combineStartingRow,
  loomAlternateDirection: state.loomAlternateDirection,
  loomStartFromBottom: state.loomStartFromBottom,
  loomStartAtLeftEdge: state.loomStartAtLeftEdge,
  loomMirrixShedding: state.loomMirrixShedding,
  brickStartFromBottom: state.brickStartFromBottom,
  fringeBrickStartFromBottom: state.fringeBrickStartFromBottom,
  stepSize: state.stepSize,
})

/** Generates the steps of a piece, by default of the open one. A folded leaf must already be opened out. */
function generateSteps(options: ReadingOptions, piece: Piece = openPattern()): WordChartStep[] {
  const reading = { ...options, classicReadingMode: classicReadingMode.getState() }
  return generateWordChartSteps(piece, reading, letterTable(piece.grid), customInstructionsForDesign())
}

function openOutLeaf(piece: Piece): void {
  const { grid } = wovenPiece(piece, customInstructionsForDesign())
  if (grid === piece.grid) return
  preTransformGrid.setState(piece.grid, true)
  setGrid(grid, { pushUndo: false, applyLock: false })
}

/** Puts the original grid back after a folded leaf was opened out for weaving. */
function restoreLeafGrid(): void {
  const grid = preTransformGrid.getState()
  if (!grid) return
  setGrid(grid, { pushUndo: false, applyLock: false })
  preTransformGrid.setState(null, true)
}

export function stopGuidedWeaving({ savesProgress = false } = {}): void {
  if (savesProgress) saveProgress()
  tutorialModeProvider.setState({ isActive: false, currentRow: 0, currentDesignId: null, stitchStyle: null })
  restoreLeafGrid()
}

/** Runs before another design is opened, because the progress and an opened-out leaf belong to the old one. */
function endGuidedWeaving(): Promise<void> {
  saveProgress()
  restoreLeafGrid()
  tutorialModeProvider.setState(inactiveTutorial, true)
  return writeProgress()
}

beforeLeavingDesign(endGuidedWeaving)

export const stepForward = () => jumpToStep(tutorialModeProvider.getState().currentStepIndex + 1)
export const stepBackward = () => jumpToStep(tutorialModeProvider.getState().currentStepIndex - 1)

export function jumpToStep(index: number): void {
  const { isActive, steps, tutorialStyle, showingEvenBeads } = tutorialModeProvider.getState()
  const step = steps[index]
  if (!isActive || !step) return
  const changesPass = tutorialStyle === 'evenOdd' && step.lineIndex > 0
  tutorialModeProvider.setState({
    currentStepIndex: index,
    currentRow: step.lineIndex,
    showingEvenBeads: changesPass ? step.direction === 'left' : showingEvenBeads,
  })
  saveProgress()
}

/** The weaver's current position. */
export function currentPlace(): PlaceInPiece | null {
  const { steps, currentStepIndex, stepSize } = tutorialModeProvider.getState()
  const display = { stepSize, classicReadingMode: classicReadingMode.getState(), pickupGrouping: false }
  return placeOfStep(steps, currentStepIndex, display)
}

/** Changes how the steps are read, and continues at the same bead. */
export function changeReading(changes: Partial<ReadingOptions>, place = currentPlace()): void {
  const state = tutorialModeProvider.getState()
  const options = { ...readingOptions(state), ...changes }
  const steps = state.isActive ? generateSteps(options) : state.steps
  const index = stepAtPlace(steps, place)
  const currentRow = steps[index]?.lineIndex ?? state.currentRow
  tutorialModeProvider.setState({ ...options, steps, currentStepIndex: index, currentRow })
}

export function setClassicReadingMode(isClassic: boolean): void {
  const place = currentPlace()
  classicReadingMode.setState(isClassic, true)
  changeReading({}, place)
}

export function toggleTubular(): void {
  const { isTubular } = tutorialModeProvider.getState()
  changeReading({ tutorialStyle: 'evenOdd', isTubular: !isTubular })
  saveProgress()
}

/**
 * The steps for the stringing chart. They ignore the chosen number of beads per step, because the order of the beads on
 * the thread must not depend on how the steps are displayed.
 */
export function stringingSteps(state: TutorialModeState = tutorialModeProvider.getState()): WordChartStep[] {
  return generateSteps({ ...readingOptions(state), stepSize: 0 })
}
