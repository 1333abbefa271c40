import { type Argb, alphaOf, argbOf, blueOf, cssColour, greenOf, redOf } from '../../colour/argb'
import { exactBeadColor } from '../../colour/colour-database'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { Rect } from '../../ui/pictures/rect'

/** How the surface of a bead takes the light. */
export interface Finish {
  readonly kind: 'matte' | 'metallic' | 'glass'
  /** Shades that lie side by side in glass. The first is the bead's own colour. */
  readonly shades: readonly Argb[]
  /** How lively the shades change. */
  readonly intensity: number
}

const ownFinishes = new Map<string, Finish>([
  [
    'DB1831',
    {
      kind: 'metallic',
      shades: [0xff8c8c8c, 0xff999999, 0xff808080, 0xff737373, 0xff666666],
      intensity: 1.5,
    },
  ],
])

const kinds = new Map<string, Finish['kind']>([
  ['Matte', 'matte'],
  ['Metallic', 'metallic'],
  ['Galvanized', 'metallic'],
  ['Plated', 'metallic'],
])

/** Beads of the step that is being woven sparkle more. */
export function finishOf(colour: Argb, isFocused = false): Finish {
  const bead = exactBeadColor(colour)
  const own = bead && ownFinishes.get(bead.code)
  if (own) return own
  const kind = kinds.get(bead?.finish ?? 'Opaque') ?? 'glass'
  const focused = { matte: 0.2, metallic: 1.5, glass: 1 }[kind]
  return {
    kind,
    shades: [colour, blended(colour, 255, 0.2), blended(colour, 0, 0.1), blended(colour, 255, 0.1), colour],
    intensity: isFocused ? focused : kind === 'matte' ? 0.5 : 1,
  }
}

function blended(colour: Argb, towards: number, share: number): Argb {
  const blend = (channel: number) => Math.round(channel + (towards - channel) * share)
  return argbOf(alphaOf(colour), blend(redOf(colour)), blend(greenOf(colour)), blend(blueOf(colour)))
}

const light = (alpha: number) => `rgb(255 255 255 / ${alpha / 255})`
const dark = (alpha: number) => `rgb(0 0 0 / ${alpha / 255})`

type Stops = readonly (readonly [at: number, shade: string])[]

/** Light from above and shade from below, which meet in the middle. */
const roundness = (above: number, below: number): Stops => [
  [0, light(above)],
  [0.5, light(0)],
  [0.5, dark(0)],
  [1, dark(below)],
]
const shineOf: Record<Finish['kind'], Stops> = {
  matte: roundness(20, 26),
  metallic: roundness(102, 51),
  glass: roundness(102, 77),
}
const acrossMetal: Stops = [
  [0, light(51)],
  [0.3, light(0)],
  [0.7, light(0)],
  [1, light(13)],
]

/**
 * Fills the box as a bead of this finish, seen through as much as `alpha` of 255 says. The light on it keeps its
 * strength. Nothing may lie under the box yet.
 */
export function fillFinish(
  canvas: Canvas2d,
  { left, top, width, height }: Rect,
  finish: Finish,
  alpha: number,
): void {
  const fill = (paint: string | CanvasGradient) => {
    canvas.fillStyle = paint
    canvas.fillRect(left, top, width, height)
  }
  const shine = (stops: Stops, toX: number, toY: number) => {
    const gradient = canvas.createLinearGradient(left, top, toX, toY)
    for (const [at, shade] of stops) gradient.addColorStop(at, shade)
    fill(gradient)
  }
  const shades = finish.shades.map((shade) => cssColour(withAlpha(shade, alpha)))
  if (finish.kind === 'glass') {
    // Added up, the edges of neighbouring pieces leave no seam.
    canvas.globalCompositeOperation = 'lighter'
    const random = grain(0)
    for (let piece = 0; piece < 16; piece++) {
      canvas.fillStyle = shades[Math.floor(random() * finish.intensity * 5) % 5]
      const pieceLeft = left + ((piece % 4) * width) / 4
      const pieceTop = top + (Math.floor(piece / 4) * height) / 4
      canvas.fillRect(pieceLeft, pieceTop, width / 4, height / 4)
    }
    canvas.globalCompositeOperation = 'source-over'
  } else {
    fill(shades[0])
  }
  shine(shineOf[finish.kind], left, top + height)
  if (finish.kind === 'metallic') shine(acrossMetal, left + width, top)
}

export const withAlpha = (colour: Argb, alpha: number): Argb =>
  argbOf(alpha, redOf(colour), greenOf(colour), blueOf(colour))

/** The same numbers from 0 to 1 for the same seed, so that a bead keeps its grain. */
function grain(seed: number): () => number {
  let state = seed
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}
