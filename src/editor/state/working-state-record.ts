import { type Argb, isEmptyBeadColor, noBead } from '../../basics/argb'
import { argbHexText, hexKeyOfColor } from '../../basics/colour-text'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import {
  isRecord,
  readFlag,
  readInt,
  readMember,
  readRecordText,
  readTextList,
  type StoredRecord,
} from '../../basics/record-readers'
import { clamp } from '../../basics/rounding'
import type { PaletteState } from '../../colour/palette/palette-state'
import {
  customInstructionsText,
  parseCustomInstructions,
} from '../../instructions/word-chart/custom-instructions'
import { tutorialStyles } from '../../instructions/word-chart/reading-options'
import { DesignDocument } from '../../model/design-document'
import { gridFromTexts, olderGridTexts } from '../../model/grid-texts'
import { readDesignBeadSize, storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import { layoutFromJson, layoutToJson, offsetPhases } from '../../stitch/stagger-layout'
import { stitchStyles } from '../../stitch/stitch-style'
import { type DocumentWords, documentWordsRecord, readDocumentWords } from './document-words'
import type { GridNotifier } from './grid-store'
import { type InstructionRecordingState, noRecording } from './instruction-recording'
import type { LayoutEditState } from './layout-edit-store'
import type { Stitch } from './stitch-state'
import { inactiveTutorial, type TutorialModeState } from './tutorial-mode'

/** The state of the editor that is restored after a reload. */
export interface WorkingState extends Omit<GridNotifier, 'history' | 'holdsWork'> {
  readonly stitch: Stitch
  readonly palette: PaletteState
  readonly customColors: readonly Argb[]
  readonly colorOrder: readonly Argb[]
  readonly designId: string | null
  readonly designerId: string | null
  /** For an unsaved copy or import: its name, recorded steps and bead codes, which are not stored elsewhere. */
  readonly unsavedDesign: DesignDocument | null
  readonly tutorial: TutorialModeState
  /** Reading steps that are being recorded. */
  readonly recording: InstructionRecordingState
  readonly documentWords: DocumentWords
  /** The layout edit in progress. `stitch` is the one that results from applying it. */
  readonly layoutEdit: LayoutEditState | null
  /** The stored version that the design is based on, in the format of `opened-copy.ts`. */
  readonly openedCopy: unknown
}

/** Undo and redo grids, the nearest last. */
export interface SavedHistory {
  readonly undo: readonly Grid[]
  readonly redo: readonly Grid[]
}

type RowText = (row: Uint32Array) => string

const cellText = (colour: Argb) => (isEmptyBeadColor(colour) ? '' : hexKeyOfColor(colour))

/** A grid row as JSON with one text per cell. */
export const rowText: RowText = (row) => JSON.stringify(Array.from(row, cellText))

/** The session as stored text. `textOf` may cache rows, most of which have not changed since the last write. */
export function workingStateText(state: WorkingState, history: SavedHistory, textOf: RowText): string {
  const gridText = (rows: Grid) => listText(rows.map(textOf))
  const undoStack = listText(history.undo.map(gridText))
  const redoStack = listText(history.redo.map(gridText))
  const grids = `"gridColors":${gridText(state.grid)},"undoStack":${undoStack},"redoStack":${redoStack}`
  return `{${grids},${JSON.stringify(sessionFields(state)).slice(1)}`
}

/** All fields except the beads. */
function sessionFields(state: WorkingState): StoredRecord {
  const { grid, stitch, palette, beadSize, tutorial } = state
  return {
    rows: rowCount(grid),
    columns: columnCount(grid),
    stitchStyle: stitch.style,
    bottomBarColors: palette.colours.map(argbHexText),
    tutorialMode: tutorialRecord(tutorial),
    customColors: state.customColors.map(argbHexText),
    selectedColorIndex: palette.colours.indexOf(palette.current),
    designId: state.designId,
    designerId: state.designerId,
    unsavedDesign:
      state.unsavedDesign?.with({ gridColors: undefined, gridColorsJson: undefined }).data ?? null,
    staggerLayout: stitch.layout && layoutToJson(stitch.layout),
    emptyCellLock: stitch.isLocked,
    customInstructionsJson: state.customInstructionsJson,
    recording: recordingRecord(state.recording),
    documentWords: documentWordsRecord(state.documentWords),
    layoutEdit: state.layoutEdit && layoutEditRecord(state.layoutEdit),
    openedCopy: state.openedCopy,
    beadSize: beadSize && storedBeadSize(beadSize),
    triangleSideRowCount: state.triangleSideRowCount,
    warpedSquareSideRowCount: state.warpedSquareSideRowCount,
    colorOrder: state.colorOrder,
    sourceOriginColumnPatternPhaseShift: state.columnPhaseShift,
    sourceOriginRowPatternPhaseShift: state.rowPhaseShift,
  }
}

/** Possibly long fields. They are omitted from the changes unless they differ. */
const rarelyChanged = ['unsavedDesign', 'customInstructionsJson', 'recording'] as const

/**
 * The difference between a session and several earlier ones: all small fields, and the cells that differ from any of
 * them. Applied to any of the earlier sessions, it gives the new one.
 */
export function sessionChangesText(state: WorkingState, others: readonly WorkingState[]): string {
  const rows = state.grid.flatMap((row, index) => {
    const changes = rowChanges(
      row,
      others.map(({ grid }) => grid[index]),
    )
    return changes ? [`"${index}":${changes}`] : []
  })
  const isKnown = (name: (typeof rarelyChanged)[number]) =>
    others.length > 0 && others.every((other) => other[name] === state[name])
  const unchanged = Object.fromEntries(rarelyChanged.filter(isKnown).map((name) => [name, undefined]))
  return `{"changedRows":{${rows.join()}},${JSON.stringify({ ...sessionFields(state), ...unchanged }).slice(1)}`
}

/** The changed cells by column, or the whole row if that is shorter. Null when nothing has changed. */
function rowChanges(row: Uint32Array, others: readonly (Uint32Array | undefined)[]): string | null {
  if (others.length === 0 || others.some((other) => other?.length !== row.length)) return rowText(row)
  const different = others.filter((other) => other !== row)
  if (different.length === 0) return null
  const cells: string[] = []
  for (const [column, colour] of row.entries()) {
    if (different.some((other) => other![column] !== colour)) cells.push(`"${column}":"${cellText(colour)}"`)
  }
  if (cells.length > row.length / 2) return rowText(row)
  return cells.length > 0 ? `{${cells.join()}}` : null
}

/** Applies such changes to a stored session. */
export function withSessionChanges(
  stored: StoredRecord,
  { changedRows, ...changes }: StoredRecord,
): StoredRecord {
  const storedRows = olderGridTexts(stored)
  const changed = isRecord(changedRows) ? changedRows : {}
  const gridColors = Array.from({ length: readInt(changes.rows, 0) }, (_, row) => {
    const cells = changed[row]
    if (Array.isArray(cells)) return cells
    return isRecord(cells) ? Object.assign([...(storedRows[row] ?? [])], cells) : (storedRows[row] ?? [])
  })
  return { ...stored, ...changes, gridColors, gridColorsJson: undefined }
}

/** Uses concatenation, because `join` copies the texts, which have millions of characters in a large design. */
function listText(texts: readonly string[]): string {
  return `[${texts.reduce((list, text) => (list ? `${list},${text}` : text), '')}]`
}

/**
 * The fields of guided weaving that are either on or off. Its other settings are stored with the progress of the
 * design.
 */
const savedSwitches = [
  'isActive',
  'showingEvenBeads',
  'loomAlternateDirection',
  'loomStartFromBottom',
  'loomStartAtLeftEdge',
  'loomMirrixShedding',
  'brickStartFromBottom',
  'fringeBrickStartFromBottom',
] as const

function tutorialRecord(tutorial: TutorialModeState): StoredRecord {
  const { currentRow, currentDesignId } = tutorial
  const tutorialStyle = tutorialStyles.indexOf(tutorial.tutorialStyle)
  const switches = savedSwitches.map((name) => [name, tutorial[name]])
  return { currentRow, tutorialStyle, currentDesignId, ...Object.fromEntries(switches) }
}

function readTutorial(stored: StoredRecord): TutorialModeState {
  const switches = savedSwitches.map((name) => [name, readFlag(stored[name] ?? inactiveTutorial[name])])
  return {
    ...inactiveTutorial,
    currentRow: readInt(stored.currentRow, 0),
    tutorialStyle: tutorialStyles[readInt(stored.tutorialStyle, 0)] ?? 'rowByRow',
    currentDesignId: readRecordText(stored.currentDesignId),
    ...Object.fromEntries(switches),
  }
}

function recordingRecord(recording: InstructionRecordingState): StoredRecord | null {
  if (recording.steps.length === 0) return null
  const { isRecording, currentStepIndex } = recording
  return { isRecording, currentStepIndex, instructions: customInstructionsText(recording) }
}

function readRecording(stored: unknown): InstructionRecordingState {
  const instructions = isRecord(stored) ? parseCustomInstructions(stored.instructions) : null
  if (!isRecord(stored) || !instructions || instructions.steps.length === 0) return noRecording
  const last = instructions.steps.length - 1
  return {
    ...instructions,
    isRecording: readFlag(stored.isRecording),
    currentStepIndex: clamp(readInt(stored.currentStepIndex, 0), 0, last),
    redoStack: [],
  }
}

const stitchRecord = ({ style, layout, isLocked }: Stitch) => ({
  style,
  layout: layout && layoutToJson(layout),
  isLocked,
})

function readStitch(stored: StoredRecord): Stitch {
  const layout = layoutFromJson(stored.layout)
  return {
    style: readMember(stitchStyles, stored.style, 'loom'),
    layout,
    isLocked: readFlag(stored.isLocked),
  }
}

const layoutEditRecord = ({ axis, phases, repeatLength, before }: LayoutEditState): StoredRecord => ({
  axis,
  phases,
  repeatLength,
  before: stitchRecord(before),
})

function readLayoutEdit(stored: unknown): LayoutEditState | null {
  if (!isRecord(stored) || !isRecord(stored.before) || !Array.isArray(stored.phases)) return null
  return {
    isActive: true,
    axis: readMember(['rows', 'columns'], stored.axis, 'rows'),
    phases: stored.phases.map((phase) => readMember(offsetPhases, phase, 'zero')),
    repeatLength: readInt(stored.repeatLength, 1),
    before: readStitch(stored.before),
  }
}

/** Null when there is no readable grid. Other unreadable values count as missing. */
export function readWorkingState(stored: unknown): WorkingState | null {
  const grid = isRecord(stored) && readGrid(stored)
  if (!grid) return null
  const layout = layoutFromJson(stored.staggerLayout)
  // The oldest sessions only stored whether they were peyote.
  const style = stored.stitchStyle ?? (readFlag(stored.peyoteStyle) ? 'peyote' : 'loom')
  const colours = readColours(stored.bottomBarColors)
  return {
    grid,
    stitch: {
      style: readMember(stitchStyles, style, 'loom'),
      layout,
      isLocked: readFlag(stored.emptyCellLock ?? layout?.requiresEmptyCellLock),
    },
    palette: { colours, current: colours[readInt(stored.selectedColorIndex, 0)] ?? colours[0] ?? noBead },
    customColors: readColours(stored.customColors),
    colorOrder: Array.isArray(stored.colorOrder)
      ? stored.colorOrder.flatMap((colour) => (Number.isInteger(colour) ? [colour >>> 0] : []))
      : [],
    designId: readRecordText(stored.designId),
    designerId: readRecordText(stored.designerId),
    unsavedDesign: isRecord(stored.unsavedDesign) ? DesignDocument.fromMap(stored.unsavedDesign) : null,
    customInstructionsJson: readRecordText(stored.customInstructionsJson),
    beadSize: isRecord(stored.beadSize) ? readDesignBeadSize(stored.beadSize) : null,
    triangleSideRowCount: readInt(stored.triangleSideRowCount, null),
    warpedSquareSideRowCount: readWarpedSquareSideRows(stored),
    columnPhaseShift: readInt(stored.sourceOriginColumnPatternPhaseShift, 0),
    rowPhaseShift: readInt(stored.sourceOriginRowPatternPhaseShift, 0),
    tutorial: readTutorial(isRecord(stored.tutorialMode) ? stored.tutorialMode : {}),
    recording: readRecording(stored.recording),
    documentWords: readDocumentWords(stored.documentWords),
    layoutEdit: readLayoutEdit(stored.layoutEdit),
    openedCopy: stored.openedCopy,
  }
}

function readGrid(stored: StoredRecord): Grid | null {
  const columns = readInt(stored.columns, 0)
  const rows = olderGridTexts(stored)
  const isWhole = rows.length === readInt(stored.rows, 0) && rows[0]?.length === columns
  if (!isWhole || rows.some((cells) => cells.length < columns)) return null
  const grid = gridFromTexts(
    rows.map((cells) => cells.slice(0, columns)),
    noBead,
  )
  return grid.length > 0 ? grid : null
}

/** Hexadecimal numbers with or without leading zeros. */
function readColours(value: unknown): Argb[] {
  const texts = readTextList(value).filter((text) => /^[0-9a-f]{1,8}$/i.test(text))
  return texts.map((text) => Number.parseInt(text, 16))
}

/** Older sessions store the number of beads in the longest row instead. */
function readWarpedSquareSideRows(stored: StoredRecord): number | null {
  const sideRows = readInt(stored.warpedSquareSideRowCount, null)
  const longest = readInt(stored.warpedSquareMaxBeadsInRow, null)
  return sideRows ?? (longest === null ? null : Math.max(1, 2 * (longest - 1)))
}
