import type { Size } from '../basics/rect'
import { encodePng } from '../platform/device/picture-codec'
import { hiddenCanvas } from '../ui/pictures/canvas'
import { backdrop } from './backdrop'
import { type CameraPose, noInsets } from './camera-pose'
import type { Studio } from './studio'

const longerSide = 2048

/** The proportions of the screen at a higher resolution. */
export function captureSize({ width, height }: Size): Size {
  const aspect = width / height
  return aspect > 1
    ? { width: longerSide, height: Math.round(longerSide / aspect) }
    : { width: Math.round(longerSide * aspect), height: longerSide }
}

/**
 * Renders the studio as a PNG, by default in the shape of the screen but larger. `pose` replaces the current camera
 * pose. The studio itself does not change.
 */
export async function captureScene(
  studio: Studio,
  size = captureSize(studio.screen),
  pose?: CameraPose,
): Promise<Uint8Array<ArrayBuffer>> {
  const { screen, camera } = studio
  const [position, turn] = [camera.position.clone(), camera.quaternion.clone()]
  const canvas = hiddenCanvas(size.width, size.height)
  try {
    studio.resize({ ...size, pixelRatio: 1, insets: noInsets })
    if (pose) studio.placeCamera(pose)
    studio.draw()
    paintBackdrop(canvas, size)
    // Must run in the same task, because the browser may clear the canvas afterwards.
    canvas.drawImage(studio.renderer.domElement, 0, 0)
  } finally {
    camera.position.copy(position)
    camera.quaternion.copy(turn)
    studio.resize(screen)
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
