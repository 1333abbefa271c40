import { vi } from 'vitest'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { BeadPlace } from './bead-brush'
import type { Painter } from './drawing-fit'

type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number]

const multiply = ([a, b, c, d, e, f]: Matrix, [a2, b2, c2, d2, e2, f2]: Matrix): Matrix => [
  a * a2 + c * b2,
  b * a2 + d * b2,
  a * c2 + c * d2,
  b * c2 + d * d2,
  a * e2 + c * f2 + e,
  b * e2 + d * f2 + f,
]

const nothing = () => ({ addColorStop: nothing, close: nothing })
/** Ignores the canvas methods that do not affect the positions of beads. */
const withoutPixels = <Known extends object>(known: Known) =>
  new Proxy(known, { get: (_, name) => Reflect.get(known, name) ?? nothing }) as unknown as Canvas2d

/**
 * Runs a painter on a square canvas without pixels and returns the positions of the beads in drawing order: those
 * copied from a sprite sheet, and those filled directly.
 */
export function drawnBeads(paint: Painter, side = 300): { copied: BeadPlace[]; filled: BeadPlace[] } {
  const copied: BeadPlace[] = []
  const filled: BeadPlace[] = []
  const saved: Matrix[] = []
  let matrix: Matrix = [1, 0, 0, 1, 0, 0]
  let box: number[] = []
  const move = (...by: Matrix) => {
    matrix = multiply(matrix, by)
  }
  const trace = (...next: number[]) => {
    box = next
  }
  const placeOf = ([left, top, width, height]: number[]): BeadPlace => {
    const [a, b, , , x, y] = multiply(matrix, [1, 0, 0, 1, left + width / 2, top + height / 2])
    const scale = Math.hypot(a, b)
    return { x, y, turn: Math.atan2(b, a), width: width * scale, height: height * scale }
  }
  const canvas = withoutPixels({
    canvas: { width: side, height: side },
    save: () => saved.push(matrix),
    restore: () => {
      matrix = saved.pop()!
    },
    getTransform: () => ({
      a: matrix[0],
      b: matrix[1],
      c: matrix[2],
      d: matrix[3],
      e: matrix[4],
      f: matrix[5],
    }),
    translate: (x: number, y: number) => move(1, 0, 0, 1, x, y),
    scale: (x: number, y: number) => move(x, 0, 0, y, 0, 0),
    rotate: (turn: number) => move(Math.cos(turn), Math.sin(turn), -Math.sin(turn), Math.cos(turn), 0, 0),
    rect: trace,
    roundRect: trace,
    fill: () => filled.push(placeOf(box)),
    // Beads are drawn as parts of a sheet. Whole pictures are shadows.
    drawImage: (_: unknown, ...numbers: number[]) =>
      numbers.length === 8 && copied.push(placeOf(numbers.slice(4))),
  })
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = () => withoutPixels({ canvas: this })
      transferToImageBitmap = () => withoutPixels({ width: 1, height: 1 })
    },
  )
  paint(canvas, { width: side, height: side })
  vi.unstubAllGlobals()
  return { copied, filled }
}
