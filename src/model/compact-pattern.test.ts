/*
 * Checks both ways in which a design holds its cells: a palette with runs of indices, and one text
 * per cell. Small grids are encoded or saved and read back through gridAsColors, while damaged
 * records must make readCompactPattern return null and leave the older texts to be read. Bead
 * colours are registered first, because palette entries are matched with the catalogue on writing
 * and on reading.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { filledGrid, gridFrom } from '../basics/grid'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import {
  encodeCompactPatternV1,
  gridAsColors,
  hasCompactPattern,
  readCompactPattern,
  saveWithCompactPattern,
} from './compact-pattern'
import { DesignDocument } from './design-document'

const black = 0xff000000
const white = 0xffffffff
const grey = 0xff9e9e9e
const gunmetal = 0xff31323a

beforeAll(registerBuiltInBeadColours)

/**
 * One blue cell, at odds with the 2 by 2 size of the design, so a result shows which form was
 * read.
 */
const older = [['ff0000ff']]
const design = (record: Record<string, unknown>) =>
  DesignDocument.fromMap({ patternFormatVersion: 1, rows: 2, columns: 2, gridColors: older, ...record })

const palette = [{ hex: 'ff000000' }, { hex: 'ffffffff' }, { hex: '0' }]

test('cells become a palette and runs', () => {
  const { palette, indicesRle, indicesLength } = encodeCompactPatternV1(
    gridFrom([
      [black, black],
      [white, 0],
    ]),
  )!
  expect(palette.map((entry) => entry.hex)).toEqual(['ff000000', 'ffffffff', '00000000'])
  // Black twice, white once and the empty cell once make three runs of four bytes: 12 bytes, or 16
  // base64 characters, for 4 cells.
  expect([indicesRle, indicesLength]).toEqual(['AAAAAgABAAEAAgAB', 4])
})

test('a run that is too long for two bytes is split', () => {
  // These are 70,000 cells, but one run holds at most 65,535, so a second run with the same index
  // takes the other 4,465.
  expect(encodeCompactPatternV1(filledGrid(700, 100, white))).toMatchObject({ indicesRle: 'AAD//wAAEXE=' })
})

test('the palette starts with the colour order, including unused colours', () => {
  const { palette } = encodeCompactPatternV1(gridFrom([[black, gunmetal]]), [white, gunmetal, white])!
  // White is in no cell but keeps index 0, its repetition adds nothing, and black follows because
  // the order lacks it.
  expect(palette.map((entry) => entry.hex)).toEqual(['ffffffff', 'ff31323a', 'ff000000'])
  expect(palette[1]).toEqual({ hex: 'ff31323a', code: 'DB0001', name: 'Gunmetal', brand: 'Miyuki' })
})

test('a saved design can be read from either form, and its outdated cells are removed', () => {
  const grid = gridFrom([
    [black, 0, white],
    [0, gunmetal, white],
  ])
  // The old JSON text has to go on saving: it is read before gridColors and would bring back its
  // green cell.
  const old = DesignDocument.fromMap({ id: 'a', gridColorsJson: '[["ff00ff00"]]', future: 1 })
  const saved = saveWithCompactPattern(old, grid, [], 'Test')
  expect(gridAsColors(saved)).toEqual(grid)
  const { indicesRle, ...withoutRuns } = saved.data
  expect(gridAsColors(DesignDocument.fromMap(withoutRuns))).toEqual(grid)
  expect(saved).toMatchObject({ rows: 2, columns: 3, data: { id: 'a', future: 1 } })
})

test('a known bead has its catalogue colour, not the stored one', () => {
  const record = {
    rows: 1,
    columns: 1,
    palette: [{ hex: 'ffff0000', code: 'DB0001' }],
    indicesRle: 'AAAAAQ==',
  }
  expect(gridAsColors(design(record))).toEqual(gridFrom([[gunmetal]]))
})

describe('the older cells are read when the compact form', () => {
  // Fits 2 rows by 2 columns and uses all three palette entries. So 3 rows (6 cells against 4) or
  // one entry less (index 2 out of range) already makes it unreadable.
  const whole = { palette, indicesRle: 'AAAAAgABAAEAAgAB' }
  // Each run claims 65,535 cells, 11,796,300,000 in all. That equals rows times columns in the
  // case below, so only the size limit can refuse it, before the indices are allocated.
  const manyRuns = btoa('\0\0\xff\xff'.repeat(180_000))
  test.each([
    ['is of a later version', { ...whole, patternFormatVersion: 2 }],
    ['has other rows than the design', { ...whole, rows: 3 }],
    ['points beyond its palette', { ...whole, palette: palette.slice(1) }],
    ['has a colour that is none', { ...whole, palette: [...palette, { hex: 'red' }] }],
    ['has a palette of another kind', { ...whole, palette: 'ff000000' }],
    ['is no base64', { ...whole, indicesRle: '***' }],
    ['is empty', { ...whole, rows: 0, indicesRle: '' }],
    [
      'claims twelve thousand million cells',
      { palette, rows: 180_000, columns: 65_535, indicesRle: manyRuns },
    ],
    ['claims a thousand million empty rows', { palette, rows: 1e9, columns: 0, indicesRle: 'AAAAAA==' }],
  ])('%s', (_, record) => {
    expect(readCompactPattern(design(record))).toBeNull()
    expect(gridAsColors(design(record))).toEqual(gridFrom([[0xff0000ff]]))
  })
})

describe('cells as texts', () => {
  const grid = (record: object) => gridAsColors(DesignDocument.fromMap({ rows: 1, columns: 2, ...record }))
  test.each([
    [
      'six digits are opaque, short texts are numbers',
      { gridColors: [['#00FF00', '0', '', null]] },
      [[0xff00ff00, 0, 0, 0]],
    ],
    ['what is no colour is grey', { gridColors: [['red', 'ff000000']] }, [[grey, black]]],
    ['short rows end in empty cells', { gridColors: [['ff000000'], 7] }, [[black], [0]]],
    ['the JSON text comes first', { gridColors: older, gridColorsJson: '[["ff000000"]]' }, [[black]]],
    ['a damaged JSON text is passed over', { gridColors: older, gridColorsJson: '[["ff0' }, [[0xff0000ff]]],
    ['a design without cells is a grey sheet', {}, [[grey, grey]]],
    ['unless it claims to be endless', { rows: 1e6, columns: 1e6 }, []],
  ])('%s', (_, record, expected) => {
    expect(grid(record)).toEqual(gridFrom(expected))
  })
})

test('a design with too many colours keeps the older form', () => {
  // 257 times 256 gives 65,792 different colours, more than the 65,536 that a two-byte index can
  // tell apart.
  const grid = Array.from({ length: 257 }, (_, row) =>
    Uint32Array.from({ length: 256 }, (_, column) => black + row * 256 + column),
  )
  // The design starts with a compact form, which must disappear: left in place, it would be
  // preferred to the new cells.
  const saved = saveWithCompactPattern(design({ palette, indicesRle: 'AAAAAQ==' }), grid, [], 'Test')
  expect(hasCompactPattern(saved)).toBe(false)
  expect(gridAsColors(saved)[256]).toEqual(grid[256])
})
