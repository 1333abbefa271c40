import type { Argb } from '../basics/argb'
import { argbHexText, normalizePatternHex } from '../basics/colour-text'
import { filledGrid, type Grid } from '../basics/grid'
import { readJson, readTextList, type StoredRecord } from '../basics/record-readers'

const mostStoredSide = 10_000
const mostStoredCells = 1_000_000

/** Larger sizes are never allocated: designs also come from other people. */
export function isStorableSize(rows: number, columns: number): boolean {
  return (
    Math.min(rows, columns) >= 1 &&
    Math.max(rows, columns) <= mostStoredSide &&
    rows * columns <= mostStoredCells
  )
}

/** One text per cell: the older form, which every version can read. */
export function gridTexts(grid: Grid): string[][] {
  const textOf = remembering(argbHexText)
  return grid.map((row) => Array.from(row, (colour) => textOf(colour)))
}

/** The rows of such texts in a design or working session. */
export function olderGridTexts({ gridColors, gridColorsJson }: StoredRecord): string[][] {
  const rows = readJson(gridColorsJson) ?? gridColors
  return Array.isArray(rows) ? rows.map(readTextList) : []
}

/** Parses such rows. Throws at a text that is no colour, unless `unreadable` is given to stand in for it. */
export function gridFromTexts(rows: readonly (readonly string[])[], unreadable?: Argb): Grid {
  const columns = rows.reduce((most, row) => Math.max(most, row.length), 0)
  if (!isStorableSize(rows.length, columns)) return []
  const colourOf = remembering((text: string) => readCell(text, unreadable))
  const grid = filledGrid(rows.length, columns)
  for (const [row, texts] of rows.entries()) {
    for (const [column, text] of texts.entries()) grid[row][column] = colourOf(text)
  }
  return grid
}

function readCell(text: string, unreadable?: Argb): Argb {
  try {
    return Number.parseInt(normalizePatternHex(text), 16)
  } catch (error) {
    if (unreadable === undefined) throw error
    return unreadable
  }
}

/** A cache: a design has few colours and many cells. */
function remembering<Key, Value>(derive: (key: Key) => Value): (key: Key) => Value {
  const known = new Map<Key, Value>()
  return (key) => {
    const found = known.get(key)
    if (found !== undefined) return found
    const value = derive(key)
    known.set(key, value)
    return value
  }
}
