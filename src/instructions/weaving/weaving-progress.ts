import { isEmptyBeadColor } from '../../basics/argb'
import { localIsoText } from '../../basics/date-time'
import { columnCount, type Grid, gridHashOf, mapColours, perGrid, rowCount } from '../../basics/grid'
import { isRecord, readFlag, readInt, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { openGrid } from '../../editor/state/grid-store'
import {
  preTransformGrid,
  type TutorialModeState,
  tutorialModeProvider,
} from '../../editor/state/tutorial-mode'
import {
  deleteWeavingProgress,
  weavingProgressBox,
  weavingProgressKey,
} from '../../editor/state/weaving-progress-box'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { whenOwnerLeaves } from '../../platform/storage/own-entries'
import { defaultReadingOptions, type ReadingOptions, tutorialStyles } from '../word-chart/reading-options'

/** How far a design has been woven, and the reading options that were used. */
export interface TutorialProgress
  extends ReadingOptions,
    Pick<TutorialModeState, 'currentRow' | 'showingEvenBeads'> {
  /** -1 in old records, which have only the row. */
  readonly currentStepIndex: number
  readonly designRows: number
  readonly designColumns: number
  readonly designGridHash: string
  /** A hash of the cells that have a bead, whatever its colour. Null in old records. */
  readonly designShapeHash: string | null
}

const shapeHashOf = perGrid((grid) =>
  gridHashOf(mapColours(grid, (colour) => Number(!isEmptyBeadColor(colour)))),
)

const booleanOptions = [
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

/**
 * True when other beads have to be woven than when the progress was saved. Changed colours do not count, except in old
 * records.
 */
export function hasGridChanged(progress: TutorialProgress, grid: Grid): boolean {
  const { designRows, designColumns, designGridHash, designShapeHash } = progress
  const isSameSize = designRows === rowCount(grid) && designColumns === columnCount(grid)
  if (!isSameSize) return true
  return designShapeHash === null
    ? designGridHash !== gridHashOf(grid)
    : designShapeHash !== shapeHashOf(grid)
}

let pending: { readonly name: string; readonly record: StoredRecord } | null = null
let timer: ReturnType<typeof setTimeout> | undefined

/** Saves after a short delay, so that tapping quickly through the steps stays fast. */
export function saveProgress(): void {
  const { isActive, currentDesignId, ...state } = tutorialModeProvider.getState()
  if (!isActive) return
  const name = weavingProgressKey(currentDesignId)
  if (pending && pending.name !== name) void writeProgress()
  const grid = preTransformGrid.getState() ?? openGrid()
  pending = {
    name,
    record: {
      designId: currentDesignId ?? '',
      currentRow: state.currentRow,
      tutorialStyle: tutorialStyles.indexOf(state.tutorialStyle),
      showingEvenBeads: state.showingEvenBeads,
      lastSaved: localIsoText(Date.now() * 1000),
      designRows: rowCount(grid),
      designColumns: columnCount(grid),
      designGridHash: gridHashOf(grid),
      designShapeHash: shapeHashOf(grid),
      stepSize: state.stepSize,
      ...Object.fromEntries(booleanOptions.map((name) => [name, state[name]])),
      currentStepIndex: state.currentStepIndex,
    },
  }
  timer ??= setTimeout(writeProgress, 250)
}

export async function writeProgress(): Promise<void> {
  clearTimeout(timer)
  timer = undefined
  if (!pending) return
  const written = pending
  pending = null
  try {
    await weavingProgressBox().put(written.name, written.record)
  } catch (error) {
    pending ??= written // written next time: a full disk may have space again
    logError('Error saving tutorial progress: ', error)
  }
}

beforePageHides(writeProgress)
whenOwnerLeaves({ save: writeProgress, forget: () => (pending = null) })

export function loadProgress(designId: string | null): TutorialProgress | null {
  const name = weavingProgressKey(designId)
  const stored = pending?.name === name ? pending.record : weavingProgressBox().get(name)
  return isRecord(stored) ? readProgress(stored) : null
}

export async function deleteProgress(designId: string | null): Promise<void> {
  if (pending?.name === weavingProgressKey(designId)) pending = null
  await deleteWeavingProgress(designId)
}

/** Moves the progress when a design is saved under a new id. */
export async function moveProgress(from: string | null, to: string): Promise<void> {
  await writeProgress()
  const places = weavingProgressBox()
  const record = places.get(weavingProgressKey(from))
  if (!isRecord(record)) return
  try {
    await places.put(weavingProgressKey(to), { ...record, designId: to })
    await deleteWeavingProgress(from)
  } catch (error) {
    logError('Error saving tutorial progress: ', error)
  }
}

/** Returns null when the record does not say which beads were woven. */
function readProgress(stored: StoredRecord): TutorialProgress | null {
  const currentRow = readInt(stored.currentRow, null)
  const designGridHash = readRecordText(stored.designGridHash)
  if (currentRow === null || designGridHash === null) return null
  const read = booleanOptions.map((name) => [name, readFlag(stored[name] ?? defaultReadingOptions[name])])
  return {
    ...defaultReadingOptions,
    ...Object.fromEntries(read),
    tutorialStyle: tutorialStyles[readInt(stored.tutorialStyle, 0)] ?? 'rowByRow',
    stepSize: readInt(stored.stepSize, 0),
    currentRow,
    showingEvenBeads: readFlag(stored.showingEvenBeads ?? true),
    currentStepIndex: readInt(stored.currentStepIndex, -1),
    designRows: readInt(stored.designRows, 0),
    designColumns: readInt(stored.designColumns, 0),
    designGridHash,
    designShapeHash: readRecordText(stored.designShapeHash),
  }
}
