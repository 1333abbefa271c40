import { type Grid, mapCells } from '../basics/grid'
import { usedGridColours } from '../colour/used-colours'
import { encodePng } from '../platform/device/picture-codec'
import { type Piece, pieceGeometry, pieceKind } from '../stitch/piece'
import { designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { hiddenCanvas } from '../ui/pictures/canvas'

const side = 300

/** The colour of empty cells in a design without any beads. */
const emptyCell = 0x40708090

export interface DesignPictures {
  /** The whole design as a small transparent PNG. */
  readonly whole: Uint8Array
  /** For a long band, a section that is large enough to be recognised. */
  readonly part: Uint8Array | null
}

export async function drawDesignPictures(design: Piece): Promise<DesignPictures> {
  return { whole: await drawThumbnail(design), part: await drawPart(design) }
}

/** A design without beads is drawn with its empty cells. */
export function drawThumbnail(design: Piece): Promise<Uint8Array> {
  const canvas = hiddenCanvas(side, side)
  designThumbnailPainter(withEmptyCellsVisible(design))(canvas, { width: side, height: side })
  return encodePng(canvas.canvas)
}

function withEmptyCellsVisible(design: Piece): Piece {
  const isBlank = usedGridColours(design.grid).length === 0
  return isBlank ? { ...design, grid: mapCells(design.grid, () => emptyCell) } : design
}

/**
 * A design is a long band if its length is more than `minRatio` times its width. Its section has `sectionRatio` times
 * the width.
 */
const band = { minRatio: 2.4, sectionRatio: 2.9 }
const tilt = (20 * Math.PI) / 180

/** Draws the beginning of a band at half the width of the picture, tilted and cut off at both ends. */
async function drawPart(design: Piece): Promise<Uint8Array | null> {
  const { width, height } = pieceGeometry(design).patternSize
  const ratio = Math.max(width, height) / Math.min(width, height)
  if (pieceKind(design) !== 'flat' || !(ratio > band.minRatio)) return null
  const isUpright = height > width
  const sectionFraction = Math.min(1, band.sectionRatio / ratio)
  const sectionLength = (line: Uint32Array | Grid) => Math.ceil(line.length * sectionFraction)
  const grid = isUpright
    ? design.grid.slice(0, sectionLength(design.grid))
    : design.grid.map((row) => row.slice(0, sectionLength(row)))

  const canvas = hiddenCanvas(side, side)
  const [across, along] = [side / 2, (side / 2) * Math.min(ratio, band.sectionRatio)]
  const size = isUpright ? { width: across, height: along } : { width: along, height: across }
  canvas.translate(side / 2, side / 2)
  canvas.rotate(isUpright ? tilt : tilt - Math.PI / 2)
  canvas.translate(-size.width / 2, -size.height / 2)
  designThumbnailPainter(withEmptyCellsVisible({ ...design, grid }))(canvas, size)
  return encodePng(canvas.canvas)
}
