import type { Argb } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import { isRecord, readJson } from '../../basics/record-readers'
import { watchReads } from '../../basics/store'
import { changedColours, hasOwnColours, registerBuiltInBeadColours } from '../../colour/colour-database'
import { colorOrderHolder } from '../../colour/colour-order'
import { customColorsProvider, type PaletteState, paletteProvider } from '../../colour/palette/palette-state'
import { storedDesign } from '../../model/stored-designs'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { whenOwnerLeaves } from '../../platform/storage/own-entries'
import { preference, removePreference } from '../../platform/storage/preferences'
import { withColoursReplaced } from '../operations/replace-colours'
import { documentWords } from './document-words'
import { hasEditor } from './editor-lock'
import { gridProvider } from './grid-store'
import { openInEditor } from './incoming-design'
import { recordingProvider } from './instruction-recording'
import { appliedStitch, layoutEditProvider, resumeLayoutEditing } from './layout-edit-store'
import { currentDesignProvider } from './open-design'
import { openedCopyRecord, restoreOpenedCopy } from './opened-copy'
import { sessionEntry } from './session-entry'
import { preTransformGrid, tutorialModeProvider } from './tutorial-mode'
import type { History } from './undo-history'
import {
  readWorkingState,
  rowText,
  type SavedHistory,
  sessionChangesText,
  type WorkingState,
  withSessionChanges,
  workingStateText,
} from './working-state-record'

const key = 'current_work'

const failures = { write: 'Error auto-saving current work: ', clear: 'Error clearing current work: ' }

/** The complete session. Writing it takes time for a large design. */
const work = sessionEntry(key, {
  delayMs: { min: 1000, max: 10_000 },
  text: () => (hasOpenWork() ? openWorkText() : null),
  onWritten: onWorkWritten,
  failures,
})

/** The changes since the complete session was written. Small enough to be written while the page closes. */
const recentChanges = sessionEntry(`${key}_changes`, {
  delayMs: { min: 0, max: 20 },
  text: () => (hasOpenWork() ? recentChangesText() : null),
  failures,
})

/** False until a design was opened or a bead painted. Before that, the stored session must not be overwritten. */
export const hasOpenWork = () => gridProvider.getState().holdsWork

/** Stores the session after every change. Returns the function that stops it. */
export function keepWorkingState(): () => void {
  written = [undefined] // another page may have written since
  const stop = watchReads(openWork, writeWorkSoon)
  writeWorkSoon()
  const stopWatchingPalette = paletteProvider.subscribe(countPaletteAsWork)
  return () => {
    stop()
    stopWatchingPalette()
    void flushWork()
  }
}

/** A changed palette counts as work, unless an earlier session still has to be restored. */
function countPaletteAsWork({ colours }: PaletteState, before: PaletteState): void {
  if (colours !== before.colours && !hasOpenWork() && work.read() === undefined)
    gridProvider.setState({ holdsWork: true })
}

whenOwnerLeaves({ forget: () => (written = [undefined]) })

let changeCount = 0

function writeWorkSoon(): void {
  if (!hasOpenWork()) return
  changeCount += 1
  recentChanges.writeSoon()
  work.writeSoon()
}

const flushWork = async () => void (await Promise.all([recentChanges.flush(), work.flush()]))

/** Writes the session immediately. */
export function writeCurrentWork(): Promise<void> {
  writeWorkSoon()
  return flushWork()
}

export async function clearCurrentWork(): Promise<void> {
  written = [undefined]
  await Promise.all([recentChanges.clear(), work.clear()])
}

interface WrittenSession {
  readonly text: string
  readonly state: WorkingState
  readonly changeCount: number
}

/**
 * The versions of the complete session that may currently be stored: during a write, the old or the new one. Undefined
 * stands for a session that another page has written.
 */
let written: readonly (WrittenSession | undefined)[] = [undefined]

/** More versions only accumulate when writing fails. */
const maxWritten = 4

/** The JSON text of each row at the last write. Most rows are reused. */
let writtenRows: ReadonlyMap<Uint32Array, string> = new Map()

function openWorkText(): string {
  const state = openWork()
  const rows = new Map<Uint32Array, string>()
  const text = workingStateText(state, savedHistory(gridProvider.getState().history), (row) => {
    const json = rows.get(row) ?? writtenRows.get(row) ?? rowText(row)
    rows.set(row, json)
    return json
  })
  writtenRows = rows
  written = written.length < maxWritten ? [...written, { text, state, changeCount }] : [undefined]
  return text
}

function onWorkWritten(text: string): void {
  const index = written.findIndex((session) => session?.text === text)
  if (index > 0) written = written.slice(index)
  if (written[0]?.changeCount === changeCount) void recentChanges.clear()
}

function recentChangesText(): string {
  const knownStates = written.flatMap((session) => (session ? [session.state] : []))
  return sessionChangesText(openWork(), knownStates.length === written.length ? knownStates : [])
}

function openWork(): WorkingState {
  const open = gridProvider.getState()
  const design = currentDesignProvider.getState()
  return {
    ...open,
    grid: preTransformGrid.getState() ?? open.grid,
    stitch: appliedStitch(),
    palette: paletteProvider.getState(),
    customColors: customColorsProvider.getState(),
    colorOrder: colorOrderHolder.getState().colorOrder,
    designId: design?.id ?? null,
    designerId: design?.designerId ?? null,
    unsavedDesign: design?.id ? null : design,
    tutorial: tutorialModeProvider.getState(),
    recording: recordingProvider.getState(),
    documentWords: documentWords.getState(),
    layoutEdit: layoutEditProvider.getState().isActive ? layoutEditProvider.getState() : null,
    openedCopy: openedCopyRecord(),
  }
}

const maxCharacters = 2_000_000
const charactersPerCell = 11

/** The nearest undo and redo steps that fit the size limit. */
function savedHistory({ undo, redo }: History<{ readonly grid: Grid }>): SavedHistory {
  let charactersLeft = maxCharacters
  const exceedsLimit = ({ grid }: { readonly grid: Grid }) => {
    charactersLeft -= rowCount(grid) * columnCount(grid) * charactersPerCell
    return charactersLeft < 0
  }
  const nearest = (steps: typeof undo) =>
    steps.slice(steps.findLastIndex(exceedsLimit) + 1).map(({ grid }) => grid)
  return { undo: nearest(undo), redo: nearest(redo) }
}

/** The session of the last visit, or null. */
function readCurrentWork(): WorkingState | null {
  try {
    moveFromPreferences()
    const text = work.read()
    const stored: unknown = typeof text === 'string' ? JSON.parse(text) : {}
    const changes = readJson(recentChanges.read())
    const changed = isRecord(stored) && isRecord(changes) ? withSessionChanges(stored, changes) : null
    return readWorkingState(changed) ?? readWorkingState(stored)
  } catch (error) {
    logError('Error loading current work: ', error)
    return null
  }
}

/** Older versions stored the session in the preferences. */
function moveFromPreferences(): void {
  const text = preference<string>(key)
  if (text === undefined) return
  if (!storeBox('settings').has(key)) void storeBox('settings').put(key, text)
  void removePreference(key)
}

/** The current work, read from the stored session if the editor has not restored it yet. */
export const currentWork = (): WorkingState | null => (hasOpenWork() ? openWork() : readCurrentWork())

/**
 * Restores the session of the last visit and returns it, so that the caller can continue guided weaving. Without a
 * readable grid nothing changes.
 */
export async function restoreEditorWorkingState(): Promise<WorkingState | null> {
  const stored = readCurrentWork()
  if (!stored) return null
  const state = await withCurrentColours(stored)
  const {
    palette,
    customColors,
    tutorial,
    recording,
    openedCopy: _copy,
    layoutEdit,
    documentWords: words,
    ...rest
  } = state
  const { designId, designerId: _, unsavedDesign, ...design } = rest
  const document = designId === null ? unsavedDesign : storedDesign(designId)
  await openInEditor({ ...design, document, isResumed: true })
  restoreColours({ palette, customColors })
  tutorialModeProvider.setState({ ...tutorial, isActive: false })
  recordingProvider.setState(recording, true)
  documentWords.setState(words, true)
  if (layoutEdit) resumeLayoutEditing(layoutEdit)
  if (document) restoreOpenedCopy(stored, document)
  // Pages that only display the design do not take the editor. What they have read may soon be outdated, so it must not
  // be written.
  if (!hasEditor()) gridProvider.setState({ holdsWork: false })
  return state
}

/** Restores only the palette of the last session, for a visit that starts with another design. */
export async function restorePalette(): Promise<void> {
  const stored = hasOpenWork() ? null : readCurrentWork()
  if (stored) restoreColours(await withCurrentColours(stored))
}

function restoreColours({ palette, customColors }: Pick<WorkingState, 'palette' | 'customColors'>): void {
  if (palette.colours.length > 0) paletteProvider.setState(palette)
  if (customColors.length > 0) customColorsProvider.setState(customColors, true)
}

/** The user may have redefined bead colours since, on another page or device. */
async function withCurrentColours(state: WorkingState): Promise<WorkingState> {
  if (!hasOwnColours()) return state
  await registerBuiltInBeadColours().catch((error) => logError('Beads keep their old colours: ', error))
  const changed = changedColours()
  const recoloured = (colour: Argb) => changed.get(colour) ?? colour
  const { grid, palette, colorOrder } = state
  return {
    ...state,
    grid: withColoursReplaced(grid, changed),
    palette: { colours: palette.colours.map(recoloured), current: recoloured(palette.current) },
    colorOrder: colorOrder.map(recoloured),
  }
}
