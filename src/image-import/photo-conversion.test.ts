/*
 * Checks the conversion of a photograph to beads, from sampling the pixels to choosing the
 * colours. Small pictures are drawn from letters and pass through `convert`, which lays a square
 * loom grid over the whole picture. Other tests call `colourMixer` directly with a list of
 * samples, and the last one builds its own geometry for a star.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { canvasGeometry } from '../editor/view/canvas-geometry'
import { pieceOf } from '../stitch/piece'
import { defaultStaggerLayout, straightLayout } from '../stitch/stagger-layout'
import { colourMixer, type QuantizationAlgorithm } from './colour-quantisers'
import { convertPhoto } from './photo-conversion'
import { beadSpots, type PhotoPixels } from './photo-sampling'

/**
 * Colours are ARGB numbers, so opaque ones begin with ff and an empty cell is just 0.
 */
const hex = (colours: Iterable<number>) => Array.from(colours, (colour) => colour.toString(16))

/** Each letter is a colour, 4 × 4 pixels large. */
const pictureOf = (...lines: string[]) => drawn(lines, 4)

function drawn(lines: readonly string[], side: number): PhotoPixels {
  const colours: Record<string, number[]> = {
    r: [255, 0, 0, 255],
    g: [0, 255, 0, 255],
    b: [0, 0, 255, 255],
    ' ': [0, 0, 0, 0],
  }
  // Each line is repeated `side` times, and each letter fills `side` pixels of four bytes. With a
  // side of 4, 'rg' gives 4 rows of 8 pixels, or 32 bytes each.
  const data = lines.flatMap((line) =>
    Array.from({ length: side }, () =>
      [...line].flatMap((letter) => Array(side).fill(colours[letter]).flat()),
    ),
  )
  return {
    width: side * lines[0].length,
    height: side * lines.length,
    data: Uint8ClampedArray.from(data.flat()),
  }
}

const fourBeads = Uint32Array.of(0xff8b0000, 0xffe6e6fa, 0xffcd7f32, 0xff00ced1)

function convert(
  photo: PhotoPixels,
  algorithm: QuantizationAlgorithm,
  palette = fourBeads,
  { side, targetColorCount } = { side: 2, targetColorCount: 10 },
) {
  const piece = pieceOf(filledGrid(side, side))
  const { places } = canvasGeometry({ ...piece, layout: defaultStaggerLayout('loom'), starLens: null }, 0)
  // Dividing by the size of the layout makes it span 0 to 1 in both directions, so the pixel size
  // of the photograph does not matter here.
  const { width, height } = places.size
  return convertPhoto(photo, {
    rows: side,
    columns: side,
    spots: beadSpots(places, side),
    toPhoto: [1 / width, 0, 0, 1 / height, 0, 0],
    targetColorCount,
    palette,
    algorithm,
  })
}

// Only blue depends on the algorithm. In plain RGB, ff00ced1 is nearer to it, with a squared
// distance of 206² + 46² = 44,552 against 105,825 for ffe6e6fa, yet `accurate` has to choose the
// latter. The transparent corner stays empty.
test.each([
  ['fast', 'ff00ced1'],
  ['balanced', 'ff00ced1'],
  ['accurate', 'ffe6e6fa'],
] as const)(
  'each cell takes the bead that is nearest to its part of the photograph: %s',
  (algorithm, blue) => {
    const { grid } = convert(pictureOf('rg', 'b '), algorithm)
    expect(grid.map(hex)).toEqual([
      ['ff8b0000', 'ff00ced1'],
      [blue, '0'],
    ])
  },
)

// With a single pixel for each bead, any mixing with a neighbour would show in the colours.
test('of a picture with a pixel for each bead, every bead takes its own', () => {
  const { grid } = convert(drawn(['rg', 'br'], 1), 'accurate', new Uint32Array())
  expect(grid.map(hex)).toEqual([
    ['ffff0000', 'ff00ff00'],
    ['ff0000ff', 'ffff0000'],
  ])
})

test.each(['fast', 'balanced', 'accurate'] as const)(
  'of a few beads as many are used as were asked for, if the picture has a place for them: %s',
  (algorithm) => {
    // Almost all of the picture is dark, but the beads cover all greys.
    const greys = Array.from({ length: 2500 }, (_, index) => 255 * (index / 2500) ** 4)
    const photo = {
      width: 50,
      height: 50,
      data: Uint8ClampedArray.from(greys.flatMap((grey) => [grey, grey, grey, 255])),
    }
    // Greys from 0 to 247 in steps of 19. Half of the pixels are darker than 16, so choosing by
    // frequency alone would use too few beads.
    const beads = Uint32Array.from({ length: 14 }, (_, index) => 0xff000000 + index * 0x131313)
    const { grid, usedColors } = convert(photo, algorithm, beads, { side: 50, targetColorCount: 12 })
    expect([usedColors.length, new Set(grid.flatMap((row) => [...row])).size]).toEqual([12, 12])
  },
)

test('without beads to choose from, the colours stay as they are; a picture that is not there gives none', () => {
  expect(hex(convert(pictureOf('rg', 'gr'), 'accurate', new Uint32Array()).usedColors)).toEqual([
    'ffff0000',
    'ff00ff00',
  ])
  expect(convert(pictureOf('  ', '  '), 'fast').usedColors).toEqual([])
})

// With one group, red is 450 / 5 = 90 (5a) and blue 90 / 5 = 18 (12). For two, the samples are
// divided by red, their widest channel, into 0, 10 and 20, 200, 220. For three, the second group
// is divided again, as its range of 200 exceeds the 90 of the first.
test.each([
  [1, ['ff5a0012']],
  [2, ['ff05002d', 'ff920000']],
  [3, ['ff05002d', 'ff140000', 'ffd20000']],
])('the widest group of colours is divided in the middle: %i', (target, expected) => {
  const samples = Uint32Array.of(0xff0a0000, 0xff140000, 0xffc80000, 0xffdc0000, 0xff00005a)
  expect(hex(colourMixer(samples, 'fast')(target))).toEqual(expected)
})

// There are 20 shades, each only one step from the next, and the 10 results must all differ.
test.each(['balanced', 'accurate'] as const)('a few dark shades are told apart: %s', (algorithm) => {
  const shades = Uint32Array.from({ length: 400 }, (_, index) => 0xff000000 + (index % 20) * 0x010101)
  expect(new Set(colourMixer(shades, algorithm)(10)).size).toBe(10)
})

// The spot is 60 of 5000 samples, and its exact colour must come back, not a mixture with the 64
// shades around it.
test('a small spot of another colour is not lost among many shades', () => {
  const samples = Uint32Array.from({ length: 5000 }, (_, index) =>
    index < 60 ? 0xffe01010 : 0xff205010 + (index % 64) * 0x010100,
  )
  expect(hex(colourMixer(samples, 'accurate')(5))).toContain('ffe01010')
})

test('a photograph over a star colours the side that is shown, and leaves the other as it is', () => {
  const layout = straightLayout('warpedSquareStar5Pin')
  const grid = filledGrid(20, 12)
  const piece = { ...pieceOf(grid, { style: 'warpedSquare' }), layout }
  const { places } = canvasGeometry({ ...piece, starLens: { shows: 'front', square: 0 } }, 0)
  const { width, height } = places.size
  const result = convertPhoto(pictureOf('rr', 'rr'), {
    rows: 20,
    columns: 12,
    spots: beadSpots(places, 12),
    toPhoto: [1 / width, 0, 0, 1 / height, 0, 0],
    targetColorCount: 5,
    palette: fourBeads,
    algorithm: 'accurate',
  })
  // The rows go round the four sides in turn, so rows 0 and 1 of every four are the front. A 0
  // makes `withColoursOf` keep the bead that is already there.
  const isColoured = result.grid.map((row) => row.some((colour) => colour !== 0))
  // Each square has four sides, and two of them are the front.
  expect(isColoured).toEqual(Array.from({ length: 5 }, () => [true, true, false, false]).flat())
})
