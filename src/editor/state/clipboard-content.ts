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

/** Copied or dragged beads. */
export interface ClipboardContent extends CopiedCells {
  readonly source: 'main' | 'scratch'
  readonly triangleSideRowCount: number | null
  readonly warpedSquareSideRowCount: number | null
  /** True when the beads are removed from their old place on the first paste. */
  readonly isCut: boolean
}

export const clipboardContentState = createStore<ClipboardContent | null>(null)

/** A preview of copied beads with the top left corner of their box on a cell. */
export interface GridContentPreview {
  readonly content: ClipboardContent
  readonly origin: CellReference
}

export const mainDropPreview = createStore<GridContentPreview | null>(null)

/** The selected cells of the open grid, or null when there is no selection. */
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

/** Copies the selected beads. Cut beads are removed from their old place once they are dropped or pasted. */
export function copySelection(isCut: boolean): void {
  cutModeProvider.setState(isCut, true)
  const content = selectionToClipboardContent()
  if (content) clipboardContentState.setState(content, true)
}

/** Previews the selected beads, moved by this number of rows and columns. */
export function previewMove(rows: number, columns: number): void {
  const content = mainDropPreview.getState()?.content ?? selectionToClipboardContent()
  if (!content) return
  const box = boxAround(content.cells)
  mainDropPreview.setState({ content, origin: { row: box.row + rows, column: box.column + columns } }, true)
}

/** Pastes at the touched point while tap-to-paste is active. Returns true when the touch was used. */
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
 * Pastes at the top left corner of the selection. If there is no selection, or its corner is that of the copied beads,
 * the next touch on the grid chooses the place.
 */
export function pasteClipboardAtSelection(): void {
  const selection = selectionToClipboardContent()
  const corner = selection && boxAround(selection.cells)
  const copied = clipboardContentState.getState()
  const copiedBox = copied?.source === 'main' ? boxAround(copied.cells) : null
  if (corner && (corner.row !== copiedBox?.row || corner.column !== copiedBox.column)) {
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

/**
 * Pastes the content and returns the number of pasted beads. Cut beads are removed from their old place if they are
 * still there; further pastes are copies.
 */
export function pasteFromClipboard(content: ClipboardContent, anchor: CellReference): number {
  const { grid } = gridProvider.getState()
  const removesOriginals =
    content.isCut && content.cells.every(({ row, column, colour }) => grid[row]?.[column] === colour)
  const count = pasteClipboardContent(content, anchor, removesOriginals)
  if (count > 0) convertCutToCopy()
  return count
}

function convertCutToCopy(): void {
  clipboardContentState.setState((content) => content && { ...content, isCut: false }, true)
}

// When another design is opened, cut beads become copies, because their old place no longer exists.
gridGenerationProvider.subscribe(convertCutToCopy)

recolouredBeads.subscribe((newColours) => {
  const recoloured = (cell: PlacedBead) => ({ ...cell, colour: newColours.get(cell.colour) ?? cell.colour })
  clipboardContentState.setState(
    (content) => content && { ...content, cells: content.cells.map(recoloured) },
    true,
  )
})

export function clearClipboardContent(): void {
  clipboardContentState.setState(null, true)
  mainDropPreview.setState(null, true)
  tapToPasteMode.setState(false)
}
