import type { Size } from '../basics/rect'
import { encodePng } from '../platform/device/picture-codec'
import { hiddenCanvas } from '../ui/pictures/canvas'
import { backdrop } from './backdrop'
import { type Look, noInsets } from './first-look'
import type { Studio } from './studio'

const longerSide = 2048

/** Shaped like the screen, and larger. */
export function captureSize({ width, height }: Size): Size {
  const aspect = width / height
  return aspect > 1
    ? { width: longerSide, height: Math.round(longerSide / aspect) }
    : { width: Math.round(longerSide * aspect), height: longerSide }
}

/** A PNG of what the studio shows, or of another look at it. The studio itself stays as it was. */
export async function captureScene(
  studio: Studio,
  size = captureSize(studio.screen),
  look?: Look,
): Promise<Uint8Array<ArrayBuffer>> {
  const { screen, camera } = studio
  const [position, turn] = [camera.position.clone(), camera.quaternion.clone()]
  const canvas = hiddenCanvas(size.width, size.height)
  try {
    studio.fit({ ...size, pixelRatio: 1, insets: noInsets })
    if (look) studio.look(look)
    studio.draw()
    paintBackdrop(canvas, size)
    // Read within the same task: afterwards the browser may clear it.
    canvas.drawImage(studio.renderer.domElement, 0, 0)
  } finally {
    camera.position.copy(position)
    camera.quaternion.copy(turn)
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
