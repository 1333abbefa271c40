/*
 * Checks how readDesignFile turns JSON text into a name, a stitch and a grid, with the editor's
 * settings for missing fields, and which files it refuses by throwing.
 */
import { describe, expect, test } from 'vitest'
import { gridFrom } from '../basics/grid'
import { isFennickFile, readDesignFile } from './design-file'

const editor = { rows: 2, columns: 3, emptyCell: 0 }
/**
 * The fixed time makes the generated name predictable.
 */
const read = (file: object) => readDesignFile(JSON.stringify(file), editor, new Date(2025, 2, 1, 14, 5))

test('cells fill the grid from the top left; extra cells are ignored, and missing or invalid ones stay empty', () => {
  // The grid is 2 by 3, so the fourth cell and the third row fall away. The text with "#" is not
  // accepted here and leaves its cell empty, although gridAsColors does read such colours.
  const rows = [['ff336699', '#ff0000', '0', 'ff000000'], ['ff000000'], ['ff000000']]
  expect(read({ grid: rows, name: 'Rose' })).toEqual({
    name: 'Rose',
    stitchStyle: 'peyote',
    grid: gridFrom([
      [0xff336699, 0, 0],
      [0xff000000, 0, 0],
    ]),
  })
})

test('a design without a name is named after the current time', () => {
  expect(read({}).name).toBe('Imported Design 2025-03-01 14:05')
})

test.each([
  [{}, 'peyote'],
  [{ peyoteStyle: false }, 'loom'],
  [{ peyoteStyle: false, stitchStyle: 'brick' }, 'brick'],
])('%j has the stitch %s', (file, style) => {
  expect(read(file).stitchStyle).toBe(style)
})

describe('a file that cannot become a design is refused', () => {
  test.each([
    ['a huge grid', { rows: 1e6, columns: 1e6 }, 'cannot be opened'],
    ['no rows', { rows: 0 }, 'cannot be opened'],
    ['half a row', { rows: 2.5 }, 'rows'],
    ['columns as a text', { columns: '3' }, 'columns'],
    ['a name that is no text', { name: 7 }, 'name'],
    ['a list', [], 'no design'],
  ])('%s', (_, file, message) => {
    // Zero rows are refused too, not replaced by the editor's 2, because only a missing or null
    // side gets the default.
    expect(() => read(file)).toThrow(message)
  })
})

test('a Fennick pattern is recognised by its file extension', () => {
  expect(['pattern.FENNICK', 'fennick.json'].map(isFennickFile)).toEqual([true, false])
})
