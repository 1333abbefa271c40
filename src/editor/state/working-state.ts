import type { Argb } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import { isRecord } from '../../basics/record-readers'
import { watchReads } from '../../basics/store'
import { changedColours, hasOwnColours, registerBuiltInBeadColours } from '../../colour/colour-database'
import { colorOrderHolder } from '../../colour/colour-order'
import { customColorsProvider, paletteProvider } from '../../colour/palette/palette-state'
import { DesignDocument } from '../../model/design-document'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { preference, removePreference } from '../../platform/storage/preferences'
import { withColoursReplaced } from '../operations/replace-colours'
import { gridProvider } from './grid-store'
import { openInEditor } from './incoming-design'
import { appliedStitch } from './layout-edit-store'
import { currentDesignProvider } from './open-design'
import { sessionEntry } from './session-entry'
import { preTransformGrid, tutorialModeProvider } from './tutorial-mode'
import type { History } from './undo-history'
import {
  readWorkingState,
  rowText,
  type SavedHistory,
  type WorkingState,
  workingStateText,
} from './working-state-record'

const key = 'current_work'

/** Whoever closes the page in the middle of a stroke loses less than a second of it. */
const work = sessionEntry(key, 700, openWorkText, {
  write: 'Error auto-saving current work: ',
  clear: 'Error clearing current work: ',
})

/** Until a design is opened or a bead painted, what is stored is worth more than what is shown. */
export const hasOpenWork = () => gridProvider.getState().holdsWork

/** From now on the session follows what the user does. Answers the way to stop. */
export function keepWorkingState(): () => void {
  const stop = watchReads(openWork, writeWorkSoon)
  writeWorkSoon()
  return () => {
    stop()
    void work.flush()
  }
}

function writeWorkSoon(): void {
  if (hasOpenWork()) work.writeSoon()
}

/** Writes the session now. */
export function writeCurrentWork(): Promise<void> {
  writeWorkSoon()
  return work.flush()
}

export const clearCurrentWork = work.clear

/** Rows as they were written last. Most are the same the next time. */
let writtenRows: ReadonlyMap<Uint32Array, string> = new Map()

function openWorkText(): string {
  const rows = new Map<Uint32Array, string>()
  const text = workingStateText(openWork(), savedHistory(gridProvider.getState().history), (row) => {
    const known = rows.get(row) ?? writtenRows.get(row) ?? rowText(row)
    rows.set(row, known)
    return known
  })
  writtenRows = rows
  return text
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
  }
}

const mostCharacters = 2_000_000
const charactersPerCell = 11

/** The nearest steps, as far as there is room for them. */
function savedHistory({ undo, redo }: History<{ readonly grid: Grid }>): SavedHistory {
  let room = mostCharacters
  const isTooMuch = ({ grid }: { readonly grid: Grid }) => {
    room -= rowCount(grid) * columnCount(grid) * charactersPerCell
    return room < 0
  }
  const nearest = (steps: typeof undo) =>
    steps.slice(steps.findLastIndex(isTooMuch) + 1).map(({ grid }) => grid)
  return { undo: nearest(undo), redo: nearest(redo) }
}

/** What the last visit left, or null. */
export function readCurrentWork(): WorkingState | null {
  try {
    moveFromPreferences()
    const text = work.read()
    return typeof text === 'string' ? readWorkingState(JSON.parse(text)) : null
  } catch (error) {
    logError('Error loading current work: ', error)
    return null
  }
}

/** Where older versions kept it. */
function moveFromPreferences(): void {
  const text = preference<string>(key)
  if (text === undefined) return
  if (!storeBox('settings').has(key)) void storeBox('settings').put(key, text)
  void removePreference(key)
}

/**
 * Brings back what the last visit left, and answers it: a weaving that was under way is for the caller to take
 * up. Without a grid to go on with, everything stays as it is.
 */
export async function restoreEditorWorkingState(): Promise<WorkingState | null> {
  const stored = readCurrentWork()
  if (!stored) return null
  const state = await withPresentColours(stored)
  const { palette, customColors, tutorial, designId, designerId: _, unsavedDesign, ...design } = state
  await openInEditor({ ...design, document: designId === null ? unsavedDesign : storedDesign(designId) })
  if (palette.colours.length > 0) paletteProvider.setState(palette)
  if (customColors.length > 0) customColorsProvider.setState(customColors, true)
  tutorialModeProvider.setState({ ...tutorial, isActive: false })
  return state
}

/** The user may have given beads other colours since, on another page or device. */
async function withPresentColours(state: WorkingState): Promise<WorkingState> {
  if (!hasOwnColours()) return state
  await registerBuiltInBeadColours().catch((error) => logError('Beads keep their old colours: ', error))
  const changed = changedColours()
  const now = (colour: Argb) => changed.get(colour) ?? colour
  const { grid, palette, colorOrder } = state
  return {
    ...state,
    grid: withColoursReplaced(grid, changed),
    palette: { colours: palette.colours.map(now), current: now(palette.current) },
    colorOrder: colorOrder.map(now),
  }
}

/** The design that the session belongs to, if it was not deleted since. */
function storedDesign(id: string): DesignDocument | null {
  const record = storeBox('designs').get(id) ?? storeBox('personal_designs').get(id)
  return isRecord(record) ? DesignDocument.fromMap(record) : null
}
