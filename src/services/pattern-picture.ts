import { columnCount } from '../basics/grid'
import type { Size } from '../basics/rect'
import { clamp } from '../basics/rounding'
import { gridAsColors } from '../model/compact-pattern'
import { type DesignDocument, designStaggerLayout } from '../model/design-document'
import { encodePng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'
import { beadProportionsFor } from '../stitch/bead-proportions'
import {
  type DrawnDesign,
  designThumbnailPainter,
  designView,
} from '../stitch/previews/design-thumbnail-painter'
import { defaultStaggerLayout } from '../stitch/stagger-layout'
import { StitchGeometry } from '../stitch/stitch-geometry'
import { hiddenCanvas } from '../ui/pictures/canvas'

/** What painters need of a stored design. */
export function drawnDesign(design: DesignDocument): DrawnDesign & Required<Pick<DrawnDesign, 'beadSize'>> {
  return {
    grid: gridAsColors(design),
    style: design.stitchStyle,
    layout: designStaggerLayout(design),
    beadSize: design.beadSizeOrDefault,
  }
}

const longestSide = 1600
const earringSide = 600
const mostLopsided = 4

/** In pixels: as long and wide as the pattern, or a square for a finished earring. */
export function patternPictureSize(design: DesignDocument): Size {
  const { grid, style, layout, beadSize } = drawnDesign(design)
  const view = designView({ style, layout })
  if (view !== 'flat' && view !== 'star') return { width: earringSide, height: earringSide }
  const { patternSize } = new StitchGeometry({
    rows: grid.length,
    columns: columnCount(grid),
    style,
    layout: layout ?? defaultStaggerLayout(style),
    bead: beadProportionsFor(beadSize),
  })
  const isEmpty = !(patternSize.width > 0 && patternSize.height > 0)
  const ratio = isEmpty ? 1 : clamp(patternSize.width / patternSize.height, 1 / mostLopsided, mostLopsided)
  return {
    width: Math.round(longestSide * Math.min(1, ratio)),
    height: Math.round(longestSide / Math.max(1, ratio)),
  }
}

/** The design as a PNG for a printed page. */
export async function generateHighResThumbnailForPDF(design: DesignDocument): Promise<Uint8Array | null> {
  try {
    const size = patternPictureSize(design)
    const { width, height } = size
    const canvas = hiddenCanvas(width, height)
    const drawn = drawnDesign(design)
    if (designView(drawn) === 'vFold') {
      // A page has room for a larger piece than a tile.
      canvas.translate(width / 2, height / 2)
      canvas.scale(1.4, 1.4)
      canvas.translate(-width / 2, -height / 2)
    }
    designThumbnailPainter(drawn)(canvas, size)
    const picture = await encodePng(canvas.canvas)
    log(
      `[ThumbnailService] generateHighResThumbnailForPDF COMPLETED for designId: ${design.id} (${width}x${height})`,
    )
    return picture
  } catch (error) {
    logError(`[ThumbnailService] Error in generateHighResThumbnailForPDF for designId: ${design.id}: `, error)
    return null
  }
}
