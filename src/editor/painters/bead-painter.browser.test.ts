/*
 * These tests paint single beads on a small canvas and check them in two ways. For line widths and
 * letter sizes, the canvas methods are replaced by functions that note what they would have drawn.
 * For the surfaces, pixels are read back and their brightness is compared.
 */
import { expect, test } from 'vitest'
import { relativeLuminance } from '../../basics/argb'
import { loadColorDatabase } from '../../colour/colour-database'
import { hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'
import { paintBead, paintLetter } from './bead-painter'

const delica = { width: 1.24, height: 1.6 }
const flat = { shape: 'delica', isRealistic: false, emptyCells: 'faint' } as const
const scale = 40

/**
 * The origin is in the middle and a unit is 40 pixels, so the canvas reaches from -1 to 1 both
 * ways and holds the whole bead, which ends at 0.62 and 0.8.
 */
function easel() {
  const canvas = hiddenCanvas(2 * scale, 2 * scale)
  canvas.setTransform(scale, 0, 0, scale, scale, scale)
  return canvas
}

test('the outline and the letter of a Delica are as large as the bead wants them', () => {
  const canvas = easel()
  const noted: number[] = []
  canvas.stroke = () => noted.push(canvas.lineWidth)
  // The font size counts in the canvas units of that moment, so it is converted to pixels and then
  // back to drawing units.
  canvas.fillText = () =>
    noted.push((Number(/([\d.]+)px/.exec(canvas.font)![1]) * pixelsPerUnit(canvas)) / scale)
  paintBead(canvas, 0xffe63946, delica, flat)
  paintLetter(canvas, 'A', 0xffe63946, delica)
  // The outline is 0.02 × 1.24 and the letter 0.8 × 1.24, both within their clamps.
  expect(noted.map((size) => size.toFixed(4))).toEqual(['0.0248', '0.9920'])
})

test('letters of many colours have room on a bead too', () => {
  const canvas = easel()
  let width = 0
  canvas.fillText = (text) => {
    width = (canvas.measureText(text).width * pixelsPerUnit(canvas)) / scale
  }
  for (const letter of ['W', 'AW', 'X48']) {
    paintLetter(canvas, letter, 0xffe63946, delica)
    expect(width, letter).toBeLessThan(0.9 * delica.width)
  }
})

test('matte beads swallow the light, metal shines from the side as well', () => {
  const names = { matte: 'Matte Blue', metal: 'Galvanized Blue', glass: 'Blue' }
  // The colours are almost equal, so differences in brightness come from the surface, yet
  // distinct, so each finds its own bead.
  const colours = { matte: 0xff406080, metal: 0xff406081, glass: 0xff406082 }
  loadColorDatabase(
    Object.entries(names).map(([key, name]) => ({
      hex: colours[key as keyof typeof colours].toString(16),
      code: key,
      name,
    })),
  )
  const brightness = (colour: number) => {
    const canvas = easel()
    paintBead(canvas, colour, delica, { ...flat, isRealistic: true })
    const at = (x: number, y: number) => {
      // Reading pixels ignores the transform, so the origin is added by hand: (0, -0.7) is pixel
      // (40, 12).
      const [red, green, blue] = canvas.getImageData(scale * (1 + x), scale * (1 + y), 1, 1).data
      return relativeLuminance((255 << 24) | (red << 16) | (green << 8) | blue)
    }
    // Both points of `fromAside` have the same height, which cancels the shading from top to
    // bottom.
    return { fromAbove: at(0, -0.7) - at(0, 0.7), fromAside: at(-0.5, -0.7) - at(0.3, -0.7) }
  }
  const [matte, metal, glass] = [colours.matte, colours.metal, colours.glass].map(brightness)
  expect(matte.fromAbove).toBeLessThan(glass.fromAbove / 2)
  expect(metal.fromAside).toBeGreaterThan(matte.fromAside + 0.02)
})
