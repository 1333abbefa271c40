import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { recolouredBeads } from '../../colour/colour-overrides'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { selectedCells } from '../operations/move-selection'
import type { PlacedBead } from '../operations/paint-cells'
import { boxAround, type CellPitch, type CopiedCells, pasteAnchorCell } from '../operations/paste-cells'
import { gridProvider } from './grid-store'
import { gridGenerationProvider } from './open-design'
import { openSewnGrid } from './open-piece'
import { pasteClipboardContent } from './selection-edits'
import { clearSelection, mainSelection } from './selection-store'
import { cutModeProvider, tapToPasteMode } from './tool-modes'

/** Beads that were copied or are being dragged. */
export interface ClipboardContent extends CopiedCells {
  readonly source: 'main' | 'scratch'
  readonly triangleSideRowCount: number | null
  readonly warpedSquareSideRowCount: number | null
  /** They leave their old place. */
  readonly isCut: boolean
}

export const clipboardContentState = createStore<ClipboardContent | null>(null)

/** Where copied beads would come to lie: the top left corner of their box on a cell. */
export interface GridContentPreview {
  readonly content: ClipboardContent
  readonly origin: CellReference
}

export const mainDropPreview = createStore<GridContentPreview | null>(null)

/** The selected cells of the open grid, or null when there are none. */
export function selectionToClipboardContent(): ClipboardContent | null {
  const { grid, triangleSideRowCount, warpedSquareSideRowCount } = gridProvider.getState()
  const cells = selectedCells(grid, mainSelection.getState().selectedCells)
  if (cells.length === 0) return null
  return {
    cells,
    from: openSewnGrid(),
    source: 'main',
    triangleSideRowCount,
    warpedSquareSideRowCount,
    isCut: cutModeProvider.getState(),
  }
}

/** Takes the selected beads along. Cut ones leave their old place when they are dragged or pasted. */
export function copySelection(isCut: boolean): void {
  cutModeProvider.setState(isCut, true)
  const content = selectionToClipboardContent()
  if (content) clipboardContentState.setState(content, true)
}

/** Shows the selected beads some rows and columns further. */
export function previewMove(rows: number, columns: number): void {
  const content = mainDropPreview.getState()?.content ?? selectionToClipboardContent()
  if (!content) return
  const box = boxAround(content.cells)
  mainDropPreview.setState({ content, origin: { row: box.row + rows, column: box.column + columns } }, true)
}

/** Pastes around the touched place, when the user has asked for that. Tells whether the touch was meant for it. */
export function handleTapToPaste(tap: Point, cells: CellPitch): boolean {
  if (!tapToPasteMode.getState()) return false
  const content = clipboardContentState.getState()
  const anchor = content && pasteAnchorCell(cells, tap, content)
  if (anchor) pasteAt(anchor)
  else if (content) showMessage(translateKey('clipboard.tap_inside_grid_to_paste'), { seconds: 2 })
  else tapToPasteMode.setState(false)
  return true
}

/**
 * Pastes at the top left corner of the selection. Without one, or where the copied beads lie themselves, the next
 * touch of the grid tells where.
 */
export function pasteClipboardAtSelection(): void {
  const selection = selectionToClipboardContent()
  const corner = selection && boxAround(selection.cells)
  const copied = clipboardContentState.getState()
  const old = copied?.source === 'main' ? boxAround(copied.cells) : null
  if (corner && (corner.row !== old?.row || corner.column !== old.column)) {
    pasteAt(corner)
  } else {
    clearSelection()
    tapToPasteMode.setState(true)
    showMessage(translateKey('clipboard.tap_destination_to_paste'), { tone: 'primary' })
  }
}

function pasteAt(anchor: CellReference): void {
  const content = clipboardContentState.getState()
  if (!content) return
  const count = pasteFromClipboard(content, anchor)
  tapToPasteMode.setState(false)
  mainDropPreview.setState(null, true)
  if (count > 0) showSuccessMessage(fillPlaceholders(translateKey('clipboard.pasted_beads'), { count }))
  else showMessage(translateKey('clipboard.paste_no_space'), { seconds: 2 })
}

/** Cut beads leave their old place if they still lie there, and are copies from then on. */
export function pasteFromClipboard(content: ClipboardContent, anchor: CellReference): number {
  const { grid } = gridProvider.getState()
  const leaves =
    content.isCut && content.cells.every(({ row, column, colour }) => grid[row]?.[column] === colour)
  const count = pasteClipboardContent(content, anchor, leaves)
  if (count > 0) keepAsCopy()
  return count
}

function keepAsCopy(): void {
  clipboardContentState.setState((content) => content && { ...content, isCut: false }, true)
}

// Beads cannot leave a design that is no longer open.
gridGenerationProvider.subscribe(keepAsCopy)

recolouredBeads.subscribe((newColours) => {
  const now = (cell: PlacedBead) => ({ ...cell, colour: newColours.get(cell.colour) ?? cell.colour })
  clipboardContentState.setState((content) => content && { ...content, cells: content.cells.map(now) }, true)
})

/** Empties the clipboard. */
export function clearClipboardContent(): void {
  clipboardContentState.setState(null, true)
  mainDropPreview.setState(null, true)
  tapToPasteMode.setState(false)
}
