import { encodePng } from '../platform/device/picture-codec'
import { type DrawnDesign, designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { hiddenCanvas } from '../ui/pictures/canvas'

const side = 300

/** The design as a PNG, small and on a clear ground. */
export function drawThumbnail(design: DrawnDesign): Promise<Uint8Array> {
  const canvas = hiddenCanvas(side, side)
  designThumbnailPainter(design)(canvas, { width: side, height: side })
  return encodePng(canvas.canvas)
}
