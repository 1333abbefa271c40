import { mapCells } from '../basics/grid'
import { usedGridColours } from '../colour/used-colours'
import { encodePng } from '../platform/device/picture-codec'
import type { Piece } from '../stitch/piece'
import { designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { hiddenCanvas } from '../ui/pictures/canvas'

const side = 300

/** Where nothing has been painted yet. */
const emptyCell = 0x40708090

/** The design as a PNG, small and on a clear ground. Without any beads, it shows where they will be. */
export function drawThumbnail(design: Piece): Promise<Uint8Array> {
  const canvas = hiddenCanvas(side, side)
  const isBlank = usedGridColours(design.grid).length === 0
  const drawn = isBlank ? { ...design, grid: mapCells(design.grid, () => emptyCell) } : design
  designThumbnailPainter(drawn)(canvas, { width: side, height: side })
  return encodePng(canvas.canvas)
}
