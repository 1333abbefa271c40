import { blueOf, greenOf, redOf } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { VisibleBead } from './bead-brush'

const smallestBead = 2.5

/** Whether beads of this size are too small on the screen to be drawn one by one. */
export function areDistant(canvas: Canvas2d, { width, height }: Size): boolean {
  return Math.min(width, height) * pixelsPerUnit(canvas) < smallestBead
}

/**
 * Paints beads that are smaller than a pixel: each pixel gets the mean colour of its beads. Drawn one by one, their
 * blended edges would look like a grey haze.
 */
export function paintDistantBeads(canvas: Canvas2d, beads: readonly VisibleBead[]): void {
  const { width, height } = canvas.canvas
  const light = new Float32Array(4 * width * height)
  const { a, b, c, d, e, f } = canvas.getTransform()
  const scale = pixelsPerUnit(canvas)
  for (const bead of beads) {
    // A bead is treated as upright or horizontal, whichever is closer.
    const lengthwaysX = a * Math.cos(bead.turn) + c * Math.sin(bead.turn)
    const lengthwaysY = b * Math.cos(bead.turn) + d * Math.sin(bead.turn)
    const isLevel = Math.abs(lengthwaysX) >= Math.abs(lengthwaysY)
    const across = scale * (isLevel ? bead.width : bead.height)
    const down = scale * (isLevel ? bead.height : bead.width)
    const centreX = a * bead.x + c * bead.y + e
    const centreY = b * bead.x + d * bead.y + f
    const left = Math.max(0, centreX - across / 2)
    const right = Math.min(width, centreX + across / 2)
    const top = Math.max(0, centreY - down / 2)
    const bottom = Math.min(height, centreY + down / 2)
    const [red, green, blue] = [redOf(bead.colour), greenOf(bead.colour), blueOf(bead.colour)]
    for (let y = Math.floor(top); y < bottom; y++) {
      const covered = Math.min(y + 1, bottom) - Math.max(y, top)
      for (let x = Math.floor(left); x < right; x++) {
        const coverage = covered * (Math.min(x + 1, right) - Math.max(x, left))
        const at = 4 * (y * width + x)
        light[at] += coverage * red
        light[at + 1] += coverage * green
        light[at + 2] += coverage * blue
        light[at + 3] += coverage
      }
    }
  }

  const picture = new ImageData(width, height)
  for (let at = 0; at < light.length; at += 4) {
    const coverage = light[at + 3]
    if (coverage === 0) continue
    picture.data[at] = light[at] / coverage
    picture.data[at + 1] = light[at + 1] / coverage
    picture.data[at + 2] = light[at + 2] / coverage
    // Fills the narrow gaps between tilted beads, which are invisible at this size.
    picture.data[at + 3] = 255 * 1.2 * coverage
  }
  const hidden = hiddenCanvas(width, height)
  hidden.putImageData(picture, 0, 0)
  canvas.save()
  canvas.resetTransform()
  // A shadow, because white pieces are also shown on white paper.
  canvas.shadowColor = 'rgb(0 0 0 / 0.4)'
  canvas.shadowBlur = 2
  canvas.drawImage(hidden.canvas, 0, 0)
  canvas.restore()
}
