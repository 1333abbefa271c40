import type { Size } from '../basics/rect'
import { encodePng } from '../platform/device/picture-codec'
import { hiddenCanvas } from '../ui/pictures/canvas'
import { backdrop } from './backdrop'
import { noInsets } from './first-look'
import type { Studio } from './studio'

/** What a picture of the scene shows: all of it, or the square in its middle. */
export type Capture = 'full' | 'square'

const longerSide = 2048
const squareSide = 1024

export function captureSize({ width, height }: Size): Size {
  const aspect = width / height
  return aspect > 1
    ? { width: longerSide, height: Math.round(longerSide / aspect) }
    : { width: Math.round(longerSide * aspect), height: longerSide }
}

/** A PNG of what the studio shows, larger than the screen. The studio itself stays as it was. */
export async function captureScene(studio: Studio, capture: Capture): Promise<Uint8Array<ArrayBuffer>> {
  const { screen } = studio
  const size = captureSize(screen)
  const side = Math.min(size.width, size.height)
  const shown = capture === 'square' ? { width: side, height: side } : size
  const picture = capture === 'square' ? { width: squareSide, height: squareSide } : size
  const canvas = hiddenCanvas(picture.width, picture.height)
  const scale = picture.width / shown.width
  try {
    studio.fit({ ...size, pixelRatio: 1, insets: noInsets })
    studio.draw()
    paintBackdrop(canvas, picture)
    canvas.imageSmoothingQuality = 'high'
    // Read within the same task: afterwards the browser may clear it.
    canvas.drawImage(
      studio.renderer.domElement,
      ((shown.width - size.width) / 2) * scale,
      ((shown.height - size.height) / 2) * scale,
      size.width * scale,
      size.height * scale,
    )
  } finally {
    studio.fit(screen)
    studio.draw()
  }
  return encodePng(canvas.canvas)
}

function paintBackdrop(canvas: OffscreenCanvasRenderingContext2D, { width, height }: Size): void {
  const gradient = canvas.createLinearGradient(0, 0, 0, height)
  gradient.addColorStop(0, backdrop.above)
  gradient.addColorStop(1, backdrop.below)
  canvas.fillStyle = gradient
  canvas.fillRect(0, 0, width, height)
}
