import { localIsoText } from '../../basics/date-time'
import { columnCount, type Grid, gridHashOf, rowCount } from '../../basics/grid'
import { isRecord, readFlag, readInt, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { openGrid } from '../../editor/state/grid-store'
import {
  preTransformGrid,
  type TutorialModeState,
  tutorialModeProvider,
} from '../../editor/state/tutorial-mode'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { ownKey, whenOwnerLeaves } from '../../platform/storage/own-entries'
import { firstReadingOptions, type ReadingOptions, tutorialStyles } from '../word_chart/reading-options'

/** How far a design is woven, and how it is read. */
export interface TutorialProgress
  extends ReadingOptions,
    Pick<TutorialModeState, 'currentRow' | 'showingEvenBeads'> {
  /** -1 in old records, which only know the row. */
  readonly currentStepIndex: number
  readonly designRows: number
  readonly designColumns: number
  readonly designGridHash: string
}

/** Each weaver has a place of their own. Work that was never saved has no id: its place serves until other beads are woven. */
const keyOf = (designId: string | null) => ownKey(`progress_${designId ?? ''}`)

const switches = [
  'isTubular',
  'startFromWidestRow',
  'combineStartingRow',
  'loomAlternateDirection',
  'loomStartFromBottom',
  'loomStartAtLeftEdge',
  'loomMirrixShedding',
  'brickStartFromBottom',
  'fringeBrickStartFromBottom',
] as const satisfies readonly (keyof ReadingOptions)[]

export function hasGridChanged(progress: TutorialProgress, grid: Grid): boolean {
  const { designRows, designColumns, designGridHash } = progress
  const isSameSize = designRows === rowCount(grid) && designColumns === columnCount(grid)
  return !isSameSize || designGridHash !== gridHashOf(grid)
}

let waiting: { readonly key: string; readonly record: StoredRecord } | null = null
let timer: ReturnType<typeof setTimeout> | undefined

/** Soon: whoever runs through the steps is not held up. */
export function saveProgress(): void {
  const { isActive, currentDesignId, ...state } = tutorialModeProvider.getState()
  if (!isActive) return
  const key = keyOf(currentDesignId)
  if (!key) return
  if (waiting && waiting.key !== key) void writeProgress()
  const grid = preTransformGrid.getState() ?? openGrid()
  waiting = {
    key,
    record: {
      designId: currentDesignId ?? '',
      currentRow: state.currentRow,
      tutorialStyle: tutorialStyles.indexOf(state.tutorialStyle),
      showingEvenBeads: state.showingEvenBeads,
      lastSaved: localIsoText(Date.now() * 1000),
      designRows: rowCount(grid),
      designColumns: columnCount(grid),
      designGridHash: gridHashOf(grid),
      stepSize: state.stepSize,
      ...Object.fromEntries(switches.map((name) => [name, state[name]])),
      currentStepIndex: state.currentStepIndex,
    },
  }
  timer ??= setTimeout(writeProgress, 250)
}

export async function writeProgress(): Promise<void> {
  clearTimeout(timer)
  timer = undefined
  if (!waiting) return
  const written = waiting
  waiting = null
  try {
    await storeBox('tutorial_progress').put(written.key, written.record)
  } catch (error) {
    waiting ??= written // a full disk may have room later
    logError('Error saving tutorial progress: ', error)
  }
}

beforePageHides(writeProgress)
whenOwnerLeaves({ putAway: writeProgress, letGo: () => (waiting = null) })

export function loadProgress(designId: string | null): TutorialProgress | null {
  const key = keyOf(designId) ?? ''
  const stored = waiting?.key === key ? waiting.record : storeBox('tutorial_progress').get(key)
  return isRecord(stored) ? readProgress(stored) : null
}

export async function deleteProgress(designId: string | null): Promise<void> {
  const key = keyOf(designId)
  if (!key) return
  if (waiting?.key === key) waiting = null
  try {
    await storeBox('tutorial_progress').delete(key)
  } catch (error) {
    logError('Error deleting tutorial progress: ', error)
  }
}

/** Null when it does not tell which beads were woven. */
function readProgress(stored: StoredRecord): TutorialProgress | null {
  const currentRow = readInt(stored.currentRow, null)
  const designGridHash = readRecordText(stored.designGridHash)
  if (currentRow === null || designGridHash === null) return null
  const read = switches.map((name) => [name, readFlag(stored[name] ?? firstReadingOptions[name])])
  return {
    ...firstReadingOptions,
    ...Object.fromEntries(read),
    tutorialStyle: tutorialStyles[readInt(stored.tutorialStyle, 0)] ?? 'rowByRow',
    stepSize: readInt(stored.stepSize, 0),
    currentRow,
    showingEvenBeads: readFlag(stored.showingEvenBeads ?? true),
    currentStepIndex: readInt(stored.currentStepIndex, -1),
    designRows: readInt(stored.designRows, 0),
    designColumns: readInt(stored.designColumns, 0),
    designGridHash,
  }
}
