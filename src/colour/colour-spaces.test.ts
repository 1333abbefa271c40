/*
 * Checks the colour conversions against known numbers and by converting back and forth. The L*a*b*
 * values are compared with fixed decimals, while HSL and HSV must return exactly the colour that
 * they came from.
 */
import { expect, test } from 'vitest'
import { colourFromHsl, colourFromHsv, hslOf, hsvOf, labDistance, labOf } from './colour-spaces'

test('gunmetal and blue iris have the right L*a*b* values', () => {
  const [lightness, a, b] = labOf(0xff31323a)
  expect(lightness).toBeCloseTo(20.979, 3)
  expect(a).toBeCloseTo(1.565, 3)
  expect(b).toBeCloseTo(-5.188, 3)
  expect(labDistance(0xff31323a, 0xff1a2129)).toBeCloseTo(8.962, 3)
})

test.each([
  ['red', 0xffff0000, 0, 1, 0.5],
  ['a muted blue', 0xff336699, 210, 0.5, 0.4],
  ['a hue just below the full circle', 0xffff0011, 356, 1, 0.5],
  ['grey', 0xff808080, 0, 0, 0.502],
])('%s is converted to hue, saturation and lightness, and back', (_, colour, hue, saturation, lightness) => {
  const hsl = hslOf(colour)
  expect(hsl.hue).toBeCloseTo(hue, 0)
  expect(hsl.saturation).toBeCloseTo(saturation, 3)
  expect(hsl.lightness).toBeCloseTo(lightness, 3)
  // The hue goes in a full turn too low, so this also checks the wrapping in colourFromHsl: 210 is
  // passed as −150.
  expect(colourFromHsl(hsl.hue - 360, hsl.saturation, hsl.lightness)).toBe(colour)
})

test('converting a colour to HSV or HSL and back does not change it', () => {
  // Each step raises green by 16 and blue by 3, so some 4,090 samples spread over all three
  // channels.
  for (let colour = 0xff000000; colour <= 0xffffffff; colour += 4099) {
    const { hue, saturation, lightness } = hslOf(colour)
    expect([colourFromHsv(hsvOf(colour)), colourFromHsl(hue, saturation, lightness)]).toEqual([
      colour,
      colour,
    ])
  }
})
