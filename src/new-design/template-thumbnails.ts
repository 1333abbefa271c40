import { whenIdle } from '../platform/device/idle-time'
import { encodePng } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import type { Painter } from '../stitch/previews/drawing-fit'
import type { StitchTemplate } from '../stitch/template-catalogue/stitch-template'
import { stitchTemplateCatalog } from '../stitch/template-catalogue/template-catalogue'
import { type Canvas2d, hiddenCanvas } from '../ui/pictures/canvas'
import { templatePainter } from './template-samples'

/** Null when the picture could not be drawn. */
type Thumbnail = Promise<Uint8Array | null>

const thumbnails = new Map<string, Thumbnail>()

/** The picture of a template as a PNG on white. It is drawn once, while the browser is idle. */
export function templateThumbnail(template: StitchTemplate): Thumbnail {
  const known = thumbnails.get(template.id)
  if (known) return known
  const thumbnail = drawThumbnail(template).catch((error: unknown) => {
    logError(`Failed to generate thumbnail for ${template.id}: `, error)
    return null
  })
  thumbnails.set(template.id, thumbnail)
  return thumbnail
}

/** Draws the pictures of all templates in advance. */
export async function preloadTemplateThumbnails(): Promise<void> {
  await Promise.all(stitchTemplateCatalog.map(templateThumbnail))
}

/** Lets failed pictures be drawn again. */
export async function forgetFailedThumbnails(): Promise<void> {
  for (const [id, thumbnail] of thumbnails) if ((await thumbnail) === null) thumbnails.delete(id)
}

async function drawThumbnail(template: StitchTemplate): Promise<Uint8Array> {
  await whenIdle()
  const canvas = hiddenCanvas(pictureSide(), pictureSide())
  paintOnWhite(canvas, templatePainter(template))
  return encodePng(canvas.canvas)
}

/** The width and height of a picture in drawing units. */
const side = 150

/** The width and height of a picture in device pixels. */
export const pictureSide = () => Math.round(side * Math.min(globalThis.devicePixelRatio ?? 1, 3))

/** White in dark mode as well, so that beads keep their colours. */
export function paintOnWhite(canvas: Canvas2d, painter: Painter): void {
  const scale = canvas.canvas.width / side
  canvas.setTransform(scale, 0, 0, scale, 0, 0)
  canvas.fillStyle = 'white'
  canvas.fillRect(0, 0, side, side)
  painter(canvas, { width: side, height: side })
}
