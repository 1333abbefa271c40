import { cssColour } from '../../basics/argb'
import type { OffsetPhase } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { GridOverlay } from './grid-painter-config'

const phaseColours: Record<OffsetPhase, string> = {
  pos: cssColour(0xc82196f3),
  zero: cssColour(0xc89e9e9e),
  neg: cssColour(0xc8ff9800),
}

/** In the layout editor: paints a dot beside every row or above every column that shows its shift. */
export function paintLineMarkers(
  canvas: Canvas2d,
  { columnPitch, rowPitch, cellWidth, cellHeight, rows, columns }: StitchGeometry,
  { axis, phases }: NonNullable<GridOverlay['phases']>,
  scale: number,
): void {
  // There are six pixels between the numbers and the beads.
  const size = Math.min(0.3 * cellWidth, 5 / scale)
  const beside = -3 / scale
  const lines = axis === 'rows' ? rows : columns
  phases.slice(0, lines).forEach((phase, line) => {
    canvas.beginPath()
    if (axis === 'rows') canvas.arc(beside, line * rowPitch + cellHeight / 2, size / 2, 0, 2 * Math.PI)
    else canvas.arc(line * columnPitch + cellWidth / 2, beside, size / 2, 0, 2 * Math.PI)
    canvas.fillStyle = phaseColours[phase]
    canvas.fill()
  })
}
