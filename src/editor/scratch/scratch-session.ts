/*
 * Keeps the scratch grid across visits by writing it to a session entry and reading it back when
 * the editor opens. Changes in the scratch store trigger a delayed write, and an emptied store
 * clears the entry. Restoring goes the other way: the stored text is validated, compared with the
 * open stitch and then shown, so the stitch state must be set first.
 */
import { columnCount, gridFrom, rowCount } from '../../basics/grid'
import {
  isRecord,
  readFlag,
  readJson,
  readMember,
  readRecordText,
  type StoredRecord,
} from '../../basics/record-readers'
import { changedColours } from '../../colour/colour-database'
import { storeBox } from '../../platform/storage/boxes'
import { layoutFromJson, layoutToJson } from '../../stitch/stagger-layout'
import { stitchStyles } from '../../stitch/stitch-style'
import { translateKey } from '../../ui/language/language'
import { showMessage } from '../../ui/messages/messages'
import { withColoursReplaced } from '../operations/replace-colours'
import { sessionEntry } from '../state/session-entry'
import { stitchStyleProvider } from '../state/stitch-state'
import {
  markScratchOrphaned,
  type ScratchGridNotifier,
  type ScratchGridState,
  scratchGridProvider,
  showScratch,
} from './scratch-grid-store'
import { scratchAreaProvider, showScratchPane } from './scratch-pane'
import { dockedWidth } from './scratch-panel-layout'

const session = sessionEntry('scratch_session_state', {
  delayMs: { min: 50, max: 500 },
  // A function, so the record is built from the current state whenever the entry asks for its
  // text.
  text: () => JSON.stringify(scratchRecord()),
  failures: { write: 'Scratch session save error: ', clear: 'Scratch session clear error: ' },
})

function persistClipboardSession(state: ScratchGridNotifier): void {
  if (state) session.writeSoon()
  else void session.clear()
}

// Subscribed while the module loads, so importing it is enough to start the saving.
scratchGridProvider.subscribe(persistClipboardSession)

function scratchRecord(): StoredRecord | null {
  const state = scratchGridProvider.getState()
  if (!state) return null
  // The paste count is left out on purpose; readScratch starts it again at 0.
  const { grid, staggerLayout, pasteCount: _, ...rest } = state
  // Array.from gives plain arrays, which readScratch requires: a typed array would be written as
  // an object. The layout becomes a JSON string inside the JSON, so reading it takes a second
  // readJson.
  return {
    ...rest,
    rows: rowCount(grid),
    columns: columnCount(grid),
    grid: grid.map((cells) => Array.from(cells)),
    staggerLayout: staggerLayout && JSON.stringify(layoutToJson(staggerLayout)),
  }
}

/**
 * Returns null unless the grid has at least one row, its rows are equally long and they are not
 * empty. For example, [[1, 2], [3]] gives 2 columns, and the second row with its 1 cell fails.
 */
function readScratch(stored: unknown): ScratchGridState | null {
  if (!isRecord(stored) || !Array.isArray(stored.grid)) return null
  const columns = stored.grid[0]?.length
  const isWhole = stored.grid.every((cells) => Array.isArray(cells) && cells.length === columns)
  // An empty grid passes the check of every row, so the missing column count has to reject it.
  if (!columns || !isWhole) return null
  return {
    grid: withColoursReplaced(gridFrom(stored.grid), changedColours()),
    stitchStyle: readMember(stitchStyles, stored.stitchStyle, 'loom'),
    staggerLayout: layoutFromJson(readJson(stored.staggerLayout)),
    sourceDesignId: readRecordText(stored.sourceDesignId),
    sourceDesignName: readRecordText(stored.sourceDesignName),
    isDirty: readFlag(stored.isDirty),
    sourceOrphaned: readFlag(stored.sourceOrphaned),
    pasteCount: 0,
  }
}

/**
 * Restores the scratch grid of the last visit. Call this after the design has been opened: a scratch grid with another
 * stitch is discarded. If the pane would cover more than half of the editor, it stays minimised.
 */
export function restoreScratchSession(): void {
  if (scratchGridProvider.getState()) {
    session.writeSoon() // it may have been changed while the editor was closed
    return
  }
  const state = readScratch(readJson(session.read()))
  if (!state) return
  if (state.stitchStyle !== stitchStyleProvider.getState()) {
    void session.clear()
    showMessage(translateKey('clipboard.closed_stitch_changed'))
    return
  }
  showScratch(state)
  // The source may have been deleted since the last visit, so its id is looked up again.
  if (state.sourceDesignId && !storeBox('designs').has(state.sourceDesignId)) markScratchOrphaned()
  const area = scratchAreaProvider.getState()
  // In an area 800 wide, a docked pane of 400 is opened and one of 401 stays minimised.
  if (dockedWidth(area) <= area.width / 2) showScratchPane()
}
