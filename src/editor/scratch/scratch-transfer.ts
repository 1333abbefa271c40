import { isEmptyBeadColor } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { selectedCells } from '../operations/move-selection'
import { boxAround, placeClipboardContent } from '../operations/paste-cells'
import {
  type ClipboardContent,
  clipboardContentState,
  selectionToClipboardContent,
} from '../state/clipboard-content'
import { tapToPasteMode } from '../state/tool-modes'
import {
  pasteIntoScratch,
  scratchGridProvider,
  scratchSelectionProvider,
  sewnScratch,
} from './scratch-grid-store'
import { makeRoomForGrid } from './scratch-pane'

/** Copies the selection of the open grid to the selected cell of the scratch grid, or to its top left corner. */
export function copyMainToScratch(): void {
  const content = selectionToClipboardContent()
  const count = content ? dropOnScratch(content) : 0
  if (!content) showRefusal('clipboard.select_main_first')
  else if (count > 0) showCount('clipboard.copied_to_clipboard', count)
}

/** Without `place`, the beads go to the start of the selection. Returns the number of placed beads. */
export function dropOnScratch(content: ClipboardContent, place?: CellReference): number {
  const scratch = openScratch()
  if (!scratch) return 0
  const corner = scratch.selection.length > 0 ? boxAround(scratch.selection) : { row: 0, column: 0 }
  return pasteIntoScratch(placeClipboardContent(content, scratch.sewn, place ?? corner))
}

/** Copies the selected beads of the scratch grid. The next touch on the open grid pastes them. */
export function copyScratchToMain(): void {
  const content = scratchSelectionContent()
  const count = content?.cells.filter(({ colour }) => !isEmptyBeadColor(colour)).length
  if (count) {
    clipboardContentState.setState(content, true)
    tapToPasteMode.setState(true)
    makeRoomForGrid()
    showCount('clipboard.ready_to_paste', count)
  } else {
    showRefusal(content ? 'clipboard.selection_has_no_beads' : 'clipboard.select_clipboard_first')
  }
}

export function scratchSelectionContent(): ClipboardContent | null {
  const scratch = openScratch()
  if (!scratch || scratch.selection.length === 0) return null
  return {
    cells: scratch.selection,
    from: scratch.sewn,
    source: 'scratch',
    triangleSideRowCount: null,
    warpedSquareSideRowCount: null,
    isCut: false,
  }
}

function openScratch() {
  const state = scratchGridProvider.getState()
  return (
    state && {
      sewn: sewnScratch(state),
      selection: selectedCells(state.grid, scratchSelectionProvider.getState()),
    }
  )
}

function showRefusal(key: string): void {
  showMessage(translateKey(key), { seconds: 2 })
}

function showCount(key: string, count: number): void {
  showSuccessMessage(fillPlaceholders(translateKey(key), { count }))
}
