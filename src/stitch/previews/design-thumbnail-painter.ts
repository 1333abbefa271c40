import { cssColour } from '../../basics/argb'
import { columnCount, type Grid } from '../../basics/grid'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { type Canvas2d, pixelsPerUnit } from '../../ui/pictures/canvas'
import { type BeadShape, type DesignBeadSize, defaultDesignBeadSize } from '../bead_size/bead-sizes'
import { beadProportionsFor } from '../bead-proportions'
import { defaultStaggerLayout, isStarVariant, type StaggerLayout } from '../stagger-layout'
import { StitchGeometry } from '../stitch-geometry'
import type { StitchStyle } from '../stitch-style'
import { atBead, type SeenBead } from './bead-brush'
import { beadShapeRect, traceBead } from './bead-shape'
import { areDistant, paintDistantBeads } from './distant-beads'
import { boundsOf, fitDrawing, type Painter } from './drawing-fit'
import { leafEarringPreviewPainter, russianLeafPreviewPainter } from './leaf-earring-painters'
import { flatBeads, type PreviewPiece } from './preview-piece'
import { vFoldPreviewPainter } from './v-fold-preview-painter'
import { warpedSquarePreviewPainter } from './warped-square-preview-painter'

export interface DrawnDesign {
  readonly grid: Grid
  readonly style: StitchStyle
  readonly layout: StaggerLayout | null
  readonly beadSize?: DesignBeadSize
}

export type DesignView = 'foldedLeaf' | 'bentLeaf' | 'vFold' | 'star' | 'flat'

/** Earrings, folded bands and stars are shown as finished pieces, everything else as it is sewn. */
export function designView({ style, layout }: Pick<DrawnDesign, 'style' | 'layout'>): DesignView {
  const variant = layout?.variant ?? 'standard'
  if (variant === 'leafEarring' && (style === 'loom' || style === 'peyote')) return 'foldedLeaf'
  if (variant === 'russianLeafEarring' && style === 'brick') return 'bentLeaf'
  if (variant === 'loomV') return 'vFold'
  return style === 'warpedSquare' && isStarVariant(variant) ? 'star' : 'flat'
}

/** A whole design, small and without labels. */
export function designThumbnailPainter(design: DrawnDesign): Painter {
  const { grid, style, layout, beadSize = defaultDesignBeadSize } = design
  const piece = { grid, style, layout, bead: beadProportionsFor(beadSize), beadShape: beadSize.shape }
  switch (designView(design)) {
    case 'foldedLeaf':
      return leafEarringPreviewPainter(piece, { share: 0.75 })
    case 'bentLeaf':
      return russianLeafPreviewPainter(piece, { share: 0.75 })
    case 'vFold':
      return vFoldPreviewPainter(piece)
    case 'star': {
      const star = { ...piece, variant: layout?.variant ?? 'warpedSquareStar' }
      return warpedSquarePreviewPainter(star, 'star3D', { turn: 0.08 * Math.PI, zoom: 0.86 })
    }
    case 'flat':
      return flatPatternPainter(piece)
  }
}

function flatPatternPainter({ grid, style, layout, bead, beadShape }: PreviewPiece): Painter {
  return (canvas, size) => {
    const geometry = new StitchGeometry({
      rows: grid.length,
      columns: columnCount(grid),
      style,
      bead,
      layout: layout ?? defaultStaggerLayout(style),
    })
    const beads = flatBeads(grid, geometry)
    if (beads.length === 0) return
    canvas.save()
    fitDrawing(canvas, size, wholePattern(geometry, beads), { share: 0.9 })
    if (areDistant(canvas, beads[0])) paintDistantBeads(canvas, beads)
    else paintFlatBeads(canvas, beads, beadShape)
    canvas.restore()
  }
}

/** Some beads reach a little beyond the size of their pattern. */
function wholePattern(
  { cellWidth, cellHeight, patternSize }: StitchGeometry,
  beads: readonly SeenBead[],
): Rect {
  const [halfWidth, halfHeight] = [cellWidth / 2, cellHeight / 2]
  const corners = [
    { x: halfWidth, y: halfHeight },
    { x: patternSize.width - halfWidth, y: patternSize.height - halfHeight },
  ]
  return boundsOf([...corners, ...beads], halfWidth, halfHeight)
}

function paintFlatBeads(canvas: Canvas2d, beads: readonly SeenBead[], shape: BeadShape): void {
  const pixels = pixelsPerUnit(canvas)
  const beadPixels = pixels * Math.min(beads[0].width, beads[0].height)
  // A line of one pixel, which fades before it could hide small beads.
  canvas.lineWidth = 1 / pixels
  canvas.strokeStyle = `rgb(0 0 0 / ${(50 / 255) * clamp((beadPixels - 2) / 6, 0, 1)})`
  for (const bead of beads) {
    atBead(canvas, bead, (box) => {
      traceBead(canvas, beadShapeRect(shape, box))
      canvas.fillStyle = cssColour(bead.colour)
      canvas.fill()
      canvas.stroke()
    })
  }
}
