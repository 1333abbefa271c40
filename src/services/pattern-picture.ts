import type { Size } from '../basics/rect'
import { clamp } from '../basics/rounding'
import { encodePng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'
import { type Piece, pieceGeometry, pieceKind } from '../stitch/piece'
import { designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { hiddenCanvas } from '../ui/pictures/canvas'

const longestSide = 1600
const earringSide = 600
const maxAspectRatio = 4

/** The size in pixels: as long and wide as the pattern, or a square for a finished earring. */
export function patternPictureSize(piece: Piece): Size {
  if (isFinishedPiece(piece)) return { width: earringSide, height: earringSide }
  const { patternSize } = pieceGeometry(piece)
  const isEmpty = !(patternSize.width > 0 && patternSize.height > 0)
  const ratio = isEmpty
    ? 1
    : clamp(patternSize.width / patternSize.height, 1 / maxAspectRatio, maxAspectRatio)
  return {
    width: Math.round(longestSide * Math.min(1, ratio)),
    height: Math.round(longestSide / Math.max(1, ratio)),
  }
}

const isFinishedPiece = (piece: Piece) => ['foldedLeaf', 'bentLeaf', 'vFold'].includes(pieceKind(piece))

/** Renders the piece as a PNG for a printed page. */
export async function generateHighResThumbnailForPDF(piece: Piece): Promise<Uint8Array<ArrayBuffer> | null> {
  try {
    const size = patternPictureSize(piece)
    const { width, height } = size
    const canvas = hiddenCanvas(width, height)
    if (pieceKind(piece) === 'vFold') {
      // On a page the piece is drawn larger than on a tile.
      canvas.translate(width / 2, height / 2)
      canvas.scale(1.4, 1.4)
      canvas.translate(-width / 2, -height / 2)
    }
    designThumbnailPainter(piece)(canvas, size)
    const picture = await encodePng(canvas.canvas)
    log(`[ThumbnailService] generateHighResThumbnailForPDF COMPLETED (${width}x${height})`)
    return picture
  } catch (error) {
    logError('[ThumbnailService] Error in generateHighResThumbnailForPDF: ', error)
    return null
  }
}
