/*
 * Chooses between two layouts for a collection cover and returns a painter for it. Both layouts
 * first draw single pieces on hidden canvases and then copy these onto the cover. All distances
 * derive from the cover's width, so the layout scales with it.
 */
import type { Size } from '../../basics/rect'
import { type Piece, pieceKind } from '../../stitch/piece'
import type { Painter } from '../../stitch/previews/drawing-fit'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'
import { bandPainter, framedPiecePainter, isBand } from './framed-piece'

/** Paints the cover of a collection: bands side by side, or small pieces scattered like a wrapping-paper pattern. */
export function coverPainter(pieces: readonly Piece[]): Painter {
  const bands = pieces.filter(isBand)
  // Bands need a strict majority: 3 of 5 give a cover of bands without the other two pieces, while
  // 2 of 4 are scattered. An empty list also goes on to the scattered painter, which then paints
  // nothing.
  if (bands.length > pieces.length / 2) return bandsPainter(bands)
  // Bands and ropes are left out of the scatter unless nothing else remains, as with two bands and
  // two ropes.
  const small = pieces.filter((piece) => !isBand(piece) && pieceKind(piece) !== 'rope')
  return scatteredPainter(small.length > 0 ? small : pieces)
}

const tilt = (20 * Math.PI) / 180
const bandsAcross = 5

function bandsPainter(bands: readonly Piece[]): Painter {
  return (canvas, size) => {
    // A cover 880 wide gives a step of 200, with band centres at 40, 240, 440, 640 and 840.
    const step = size.width / (bandsAcross - 0.6)
    const frame = { width: 2 * step, height: size.height }
    for (let place = 0; place < bandsAcross; place += 1) {
      const band = hiddenCanvas(frame.width * 1.6, frame.height)
      const bandSize = { width: band.canvas.width, height: band.canvas.height }
      // The factor cancels the 0.46 and the frame size that `bandPainter` multiplies by, so a long
      // band becomes 0.66 of a step wide: 132 pixels at a step of 200.
      bandPainter(
        bands[place % bands.length],
        tilt,
        (0.66 * step) / (0.46 * Math.min(bandSize.width, (bandSize.height * 4) / 3)),
      )(band, bandSize)
      canvas.drawImage(band.canvas, (place + 0.2) * step - bandSize.width / 2, 0)
    }
  }
}

/** Each piece is slightly rotated. Every second row is shifted by half a step. */
const rotations = [-0.12, 0.1, 0.04, -0.06, 0.14]

function scatteredPainter(pieces: readonly Piece[]): Painter {
  return (canvas, size) => {
    if (pieces.length === 0) return
    const across = 4
    const step = { x: size.width / across, y: size.width / across / 1.25 }
    // Each sprite is drawn once and stamped many times.
    const sprites = pieces.slice(0, 5).map((piece) => spriteOf(piece, step))
    let next = 0
    // Rows and columns start at -1 and run past the far edges, so that cut-off pieces fill the
    // border.
    for (let row = -1; row * step.y < size.height + step.y; row += 1) {
      for (let column = -1; column <= across; column += 1) {
        // `Math.abs` is needed because -1 % 2 is -1, which would shift the first row to the left.
        const x = (column + 0.5 + (Math.abs(row) % 2) / 2) * step.x
        const y = (row + 0.62) * step.y
        stamp(canvas, sprites[next % sprites.length], x, y, rotations[next % rotations.length])
        next += 1
      }
      // A row takes six stamps, so with five sprites the next one starts 8 places, in effect 3
      // sprites, further on.
      next += 2 // so that the same piece does not appear below itself
    }
  }
}

function spriteOf(piece: Piece, { x, y }: { x: number; y: number }) {
  const sprite = hiddenCanvas(1.02 * x, 1.02 * y)
  framedPiecePainter(piece)(sprite, spriteSize(sprite))
  return sprite.canvas
}

const spriteSize = ({ canvas: { width, height } }: Canvas2d): Size => ({ width, height })

function stamp(canvas: Canvas2d, sprite: OffscreenCanvas, x: number, y: number, turn: number): void {
  canvas.save()
  canvas.translate(x, y)
  canvas.rotate(turn)
  canvas.drawImage(sprite, -sprite.width / 2, -sprite.height / 2)
  canvas.restore()
}
