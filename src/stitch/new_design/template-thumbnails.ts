import { idleMoment } from '../../platform/device/idle-time'
import { encodePng } from '../../platform/device/picture-codec'
import { logError } from '../../platform/log'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { type StitchTemplate, stitchTemplateCatalog } from '../templates/template-catalogue'
import { templatePainter } from './template-samples'

const side = 150

/** Null stands for a picture that could not be drawn. */
type Thumbnail = Promise<Uint8Array | null>

const thumbnails = new Map<string, Thumbnail>()

/** What the template makes, as a PNG on white. It is drawn once, when the page has nothing better to do. */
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

/** Draws the pictures of all templates before they are asked for. */
export async function warmTemplateThumbnails(): Promise<void> {
  await Promise.all(stitchTemplateCatalog.map(templateThumbnail))
}

/** Lets pictures that could not be drawn be tried again. */
export async function forgetFailedThumbnails(): Promise<void> {
  for (const [id, thumbnail] of thumbnails) if ((await thumbnail) === null) thumbnails.delete(id)
}

async function drawThumbnail(template: StitchTemplate): Promise<Uint8Array> {
  await idleMoment()
  const density = Math.min(globalThis.devicePixelRatio ?? 1, 3)
  const canvas = hiddenCanvas(side * density, side * density)
  canvas.fillStyle = 'white'
  canvas.fillRect(0, 0, canvas.canvas.width, canvas.canvas.height)
  canvas.scale(density, density)
  templatePainter(template)(canvas, { width: side, height: side })
  return encodePng(canvas.canvas)
}
