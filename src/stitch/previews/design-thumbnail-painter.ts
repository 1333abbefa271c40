/*
 * Picks a painter by the kind of piece and returns it as a function that does its work when it is
 * given a canvas. Kinds shown flat share one painter, which fits the pattern to the canvas and
 * then draws outlined beads, or blends them into pixels if they come out too small. The other
 * kinds go to the painters of finished pieces.
 */
import { cssColour } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { type Canvas2d, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead-size/bead-sizes'
import { type Piece, type PieceKind, pieceGeometry, pieceKind } from '../piece'
import type { StitchGeometry } from '../stitch-geometry'
import { drawAtBead, type VisibleBead } from './bead-brush'
import { beadShapeRect, traceBead } from './bead-shape'
import { areDistant, paintDistantBeads } from './distant-beads'
import { boundsOf, fitDrawing, type Painter } from './drawing-fit'
import { leafEarringPreviewPainter, russianLeafPreviewPainter } from './leaf-earring-painters'
import { flatBeads } from './preview-piece'
import { vFoldPreviewPainter } from './v-fold-preview-painter'
import { warpedSquarePreviewPainter } from './warped-square-preview-painter'

/** Paints a design as a thumbnail without labels. Earrings, folded bands and stars appear as finished pieces. */
export function designThumbnailPainter(piece: Piece): Painter {
  return painters[pieceKind(piece)](piece)
}

/**
 * A record over PieceKind makes the compiler demand an entry for every kind. The constant is read
 * only when a thumbnail is requested, so it may stand below the function that uses it.
 */
const painters: Readonly<Record<PieceKind, (piece: Piece) => Painter>> = {
  flat: flatPatternPainter,
  triangle: flatPatternPainter,
  warpedSquare: flatPatternPainter,
  star: (piece) => warpedSquarePreviewPainter(piece, 'star3D', { turn: 0.08 * Math.PI, zoom: 0.86 }),
  // Passing a fillFraction fits the earring's own bounds to the canvas. Without it, a leaf would
  // keep one size however small the thumbnail is.
  foldedLeaf: (piece) => leafEarringPreviewPainter(piece, { fillFraction: 0.75 }),
  bentLeaf: (piece) => russianLeafPreviewPainter(piece, { fillFraction: 0.75 }),
  vFold: vFoldPreviewPainter,
  fringe: flatPatternPainter,
  ornament: flatPatternPainter,
  rope: flatPatternPainter,
}

function flatPatternPainter(piece: Piece): Painter {
  return (canvas, size) => {
    const geometry = pieceGeometry(piece)
    const beads = flatBeads(piece.grid, geometry)
    // Leaves before `save`, so that saves and restores stay paired, and guarantees that `beads[0]`
    // exists below.
    if (beads.length === 0) return
    canvas.save()
    fitDrawing(canvas, size, patternBounds(geometry, beads), { fillFraction: 0.9 })
    // Must follow fitDrawing, since the size in pixels depends on the scale it sets. The first
    // bead can stand for all, because flatBeads gives them the same width and height.
    if (areDistant(canvas, beads[0])) paintDistantBeads(canvas, beads)
    else paintFlatBeads(canvas, beads, piece.beadSize.shape)
    canvas.restore()
  }
}

/** Some beads extend a little beyond the pattern's size. */
function patternBounds(
  { cellWidth, cellHeight, patternSize }: StitchGeometry,
  beads: readonly VisibleBead[],
): Rect {
  // boundsOf expects centres and adds half a cell on each side. The two corners therefore restore
  // the full pattern: with a width of 100 and cells of 10, the centres 5 and 95 give 0 to 100.
  // Beads further out enlarge this.
  const [halfWidth, halfHeight] = [cellWidth / 2, cellHeight / 2]
  const corners = [
    { x: halfWidth, y: halfHeight },
    { x: patternSize.width - halfWidth, y: patternSize.height - halfHeight },
  ]
  return boundsOf([...corners, ...beads], halfWidth, halfHeight)
}

function paintFlatBeads(canvas: Canvas2d, beads: readonly VisibleBead[], shape: BeadShape): void {
  const pixels = pixelsPerUnit(canvas)
  const beadPixels = pixels * Math.min(beads[0].width, beads[0].height)
  // A line of one pixel that fades out before it would cover small beads.
  canvas.lineWidth = 1 / pixels
  // The opacity is 0 up to 2 pixels, about 0.1 at 5 pixels and 0.2 from 8 pixels on.
  canvas.strokeStyle = `rgb(0 0 0 / ${(50 / 255) * clamp((beadPixels - 2) / 6, 0, 1)})`
  for (const bead of beads) {
    drawAtBead(canvas, bead, (box) => {
      traceBead(canvas, beadShapeRect(shape, box))
      canvas.fillStyle = cssColour(bead.colour)
      canvas.fill()
      canvas.stroke()
    })
  }
}
