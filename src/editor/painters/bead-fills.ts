import { type Argb, alphaOf, argbOf, blueOf, cssColour, greenOf, redOf } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { exactBeadColor } from '../../colour/colour-database'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'

/** How a bead reflects light. */
type Surface = 'matte' | 'metallic' | 'glass'

const surfaces = new Map<string, Surface>([
  ['Matte', 'matte'],
  ['Metallic', 'metallic'],
  ['Galvanized', 'metallic'],
  ['Plated', 'metallic'],
])

/** Corrections for catalogue colours that do not match the metal. */
const colourCorrections = new Map<string, Argb>([['DB1831', 0xff8c8c8c]])

const light = (alpha: number) => `rgb(255 255 255 / ${alpha / 255})`
const dark = (alpha: number) => `rgb(0 0 0 / ${alpha / 255})`

type Stops = readonly (readonly [at: number, shade: string])[]

/** A highlight at the top and a shadow at the bottom that meet in the middle. */
const roundness = (above: number, below: number): Stops => [
  [0, light(above)],
  [0.5, light(0)],
  [0.5, dark(0)],
  [1, dark(below)],
]
const shineOf: Record<Surface, Stops> = {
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

const glassShades = ['*...', '***.', '....', '--.+']
const shadeOf: Readonly<Record<string, (colour: Argb) => Argb>> = {
  '.': (colour) => colour,
  '*': (colour) => blended(colour, 255, 0.2),
  '+': (colour) => blended(colour, 255, 0.1),
  '-': (colour) => blended(colour, 0, 0.1),
}

let glass: Canvas2d | undefined

/** A 4 × 4 picture with shades of a colour. Stretched over a bead, the shades blend into each other. */
function glassOf(colour: Argb): CanvasImageSource {
  glass ??= hiddenCanvas(4, 4)
  glass.clearRect(0, 0, 4, 4)
  for (const [y, row] of glassShades.entries()) {
    for (const [x, shade] of [...row].entries()) {
      glass.fillStyle = cssColour(shadeOf[shade](colour))
      glass.fillRect(x, y, 1, 1)
    }
  }
  return glass.canvas
}

/** Fills the box like a bead of this colour. `alpha` (0 to 255) fades the colour but not the highlights. */
export function fillSurface(canvas: Canvas2d, colour: Argb, alpha: number, box: Rect): void {
  const { left, top, width, height } = box
  const bead = exactBeadColor(colour)
  const surface = surfaces.get(bead?.finish ?? '') ?? 'glass'
  const shownColour = withAlpha(colourCorrections.get(bead?.code ?? '') ?? colour, alpha)
  const shine = (stops: Stops, toX: number, toY: number) => {
    const gradient = canvas.createLinearGradient(left, top, toX, toY)
    for (const [at, shade] of stops) gradient.addColorStop(at, shade)
    canvas.fillStyle = gradient
    canvas.fillRect(left, top, width, height)
  }

  if (surface === 'glass') {
    canvas.drawImage(glassOf(shownColour), left, top, width, height)
  } else {
    canvas.fillStyle = cssColour(shownColour)
    canvas.fillRect(left, top, width, height)
  }
  shine(shineOf[surface], left, top + height)
  if (surface === 'metallic') shine(acrossMetal, left + width, top)
}

export const withAlpha = (colour: Argb, alpha: number): Argb =>
  argbOf(alpha, redOf(colour), greenOf(colour), blueOf(colour))

/** Mixes the colour with white (255) or black (0). */
function blended(colour: Argb, towards: number, share: number): Argb {
  const blend = (channel: number) => Math.round(channel + (towards - channel) * share)
  return argbOf(alphaOf(colour), blend(redOf(colour)), blend(greenOf(colour)), blend(blueOf(colour)))
}
