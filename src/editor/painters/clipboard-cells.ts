/*
 * Turns copied cells into a small picture of beads, separate from the pattern's grid. Building
 * drops what cannot be shown and moves the rest so that the bounding box starts at 0, 0; painting
 * then uses those coordinates as they are and applies no scale of its own.
 */
import { type Argb, cssColour, isEmptyBeadColor } from '../../basics/argb'
import type { Rect, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { StitchGeometry } from '../../stitch/stitch-geometry'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { ClipboardContent } from '../state/clipboard-content'

interface PreviewCell extends Rect {
  readonly colour: Argb
  /** Rotation about its centre. */
  readonly turn: number
}

/** The copied beads in their arrangement, within their bounding box. */
export interface ClipboardPreview extends Size {
  readonly cells: readonly PreviewCell[]
}

/** Null when the clipboard contains no beads. */
export function buildClipboardPreview(content: ClipboardContent): ClipboardPreview | null {
  const { cells, from, triangleSideRowCount, warpedSquareSideRowCount } = content
  // The arrangement comes from where the beads were copied, so rows and columns must be those of
  // the source. The bead size is fixed at 6 by 8, whatever the pattern uses.
  const geometry = new StitchGeometry({
    ...from,
    bead: { width: 6, height: 8 },
    sideRows: from.style === 'triangle' ? triangleSideRowCount : warpedSquareSideRowCount,
  })
  const beads = cells.filter(
    ({ row, column, colour }) => !isEmptyBeadColor(colour) && geometry.hasCell(row, column),
  )
  if (beads.length === 0) return null

  // The infinite start values let the first bead set all four sides. At least one bead is certain
  // here, so they never reach the result.
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  const placed = beads.map(({ row, column, colour }) => {
    const rect = geometry.cellRect(row, column)
    left = Math.min(left, rect.left)
    top = Math.min(top, rect.top)
    right = Math.max(right, rect.left + rect.width)
    bottom = Math.max(bottom, rect.top + rect.height)
    return { ...rect, colour, turn: geometry.cellTurn(row, column) }
  })
  return {
    cells: placed.map((cell) => ({ ...cell, left: cell.left - left, top: cell.top - top })),
    width: right - left,
    height: bottom - top,
  }
}

/** The size of a preview. Both sides are limited, and the beads keep their proportions inside. */
export function fitPreviewSize({ width, height }: Size, maxExtent: number): Size {
  // The sides are limited separately: with a maximum of 100, a box of 150 by 8 becomes 100 by 20.
  return { width: clamp(width, 20, maxExtent), height: clamp(height, 20, maxExtent) }
}

export function paintClipboardPreview(canvas: Canvas2d, { cells }: ClipboardPreview): void {
  for (const { left, top, width, height, turn, colour } of cells) {
    canvas.save()
    // With the origin at the bead's centre, the rotation leaves that centre in place. Restoring
    // afterwards keeps one bead's turn from adding to the next.
    canvas.translate(left + width / 2, top + height / 2)
    canvas.rotate(turn)
    canvas.fillStyle = cssColour(colour)
    canvas.fillRect(-width / 2, -height / 2, width, height)
    canvas.restore()
  }
}
