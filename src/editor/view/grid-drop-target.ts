/*
 * Lets a grid receive dragged beads. While the finger moves, its position is turned into an anchor
 * cell and stored as the drop preview. On release the anchor is computed again from the last
 * position, and the beads are either pasted or, if they were lifted from this grid, moved along
 * with the selection.
 */
import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { CellMask } from '../../stitch/cell-mask'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showSuccessMessage } from '../../ui/messages/messages'
import { boxAround, pasteAnchorCell, placeClipboardContent } from '../operations/paste-cells'
import {
  type ClipboardContent,
  clipboardContentState,
  mainDropPreview,
  pasteFromClipboard,
} from '../state/clipboard-content'
import { openGridSize } from '../state/grid-store'
import { openSewnGrid } from '../state/open-piece'
import { moveSelection } from '../state/selection-edits'
import { mainSelection } from '../state/selection-store'
import type { BeadDropTarget } from './bead-drag'
import { openCanvas } from './open-canvas'
import { pointInView } from './view-transform'

/** Shows dragged beads at their target cells, centred under the finger, and places them there when they are dropped. */
export function dropOnGrid(frame: Element): BeadDropTarget {
  return {
    hover: (content, at) => {
      const origin = anchorAt(pointInView(frame, at), content)
      const shown = mainDropPreview.getState()?.origin
      // Compares the cells and not the objects, so the preview is only set when the anchor
      // changes. With no anchor before and none now, both sides are undefined and nothing is set.
      const isShown = shown?.row === origin?.row && shown?.column === origin?.column
      // A null origin clears the preview.
      if (!isShown) mainDropPreview.setState(origin && { content, origin }, true)
      return origin !== null
    },
    leave: () => mainDropPreview.setState(null, true),
    drop: (content, at) => {
      const anchor = anchorAt(pointInView(frame, at), content)
      const count = anchor ? dropBeads(content, anchor) : 0
      if (count > 0) showSuccessMessage(fillPlaceholders(translateKey('clipboard.pasted_beads'), { count }))
    },
  }
}

function anchorAt(at: Point, content: ClipboardContent): CellReference | null {
  const canvas = openCanvas()
  const { point, cells } = canvas.pointAmongCells(canvas.screenToGrid(at))
  return pasteAnchorCell(cells, point, content)
}

/** Places dropped beads and returns their number. Beads that were picked up in this grid stay selected. */
function dropBeads(content: ClipboardContent, anchor: CellReference): number {
  // Content from this grid that is the clipboard object itself is pasted like any other. Only a
  // separate object counts as lifted.
  const isLifted = content.source === 'main' && content !== clipboardContentState.getState()
  if (!isLifted) return pasteFromClipboard(content, anchor)
  const box = boxAround(content.cells)
  // The distance from the top left corner of the beads to the anchor: a box at row 1, column 1 and
  // an anchor at row 3, column 4 give 2 rows and 3 columns.
  const [rows, columns] = [anchor.row - box.row, anchor.column - box.column]
  const placed = placeClipboardContent(content, openSewnGrid(), anchor)
  // Beads dropped where they came from, or where none finds a place, change nothing, and the count
  // of 0 also suppresses the message.
  if ((rows === 0 && columns === 0) || placed.length === 0) return 0
  // Must run before the selection is replaced below, because it moves the cells that are still
  // selected.
  moveSelection(mainSelection.getState().selectedCells, rows, columns, content.isCut)
  const size = openGridSize()
  const selectedCells = new CellMask(size.rows, size.columns)
  for (const { row, column } of placed) selectedCells.add(row, column)
  mainSelection.setState({ selectedCells })
  return placed.length
}
