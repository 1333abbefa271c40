import type { Argb } from '../basics/argb'
import { argbHexText, normalizePatternHex } from '../basics/colour-text'
import { filledGrid, type Grid } from '../basics/grid'
import { readJson, readTextList, type StoredRecord } from '../basics/record-readers'

const maxStoredSide = 10_000
const maxStoredCells = 1_000_000

/** Larger sizes are never allocated: designs also come from other people. */
export function isStorableSize(rows: number, columns: number): boolean {
  return (
    Math.min(rows, columns) >= 1 &&
    Math.max(rows, columns) <= maxStoredSide &&
    rows * columns <= maxStoredCells
  )
}

/** One text per cell: the older form, which every version can read. */
export function gridTexts(grid: Grid): string[][] {
  const textOf = cached(argbHexText)
  return grid.map((row) => Array.from(row, (colour) => textOf(colour)))
}

/** The cells of a design or working session that are stored in this older form. */
export function olderGridTexts({ gridColors, gridColorsJson }: StoredRecord): string[][] {
  const rows = readJson(gridColorsJson) ?? gridColors
  return Array.isArray(rows) ? rows.map(readTextList) : []
}

/**
 * Parses cells of the older form. Throws for a text that is no colour, unless `unreadable` is given as its replacement.
 */
export function gridFromTexts(rows: readonly (readonly string[])[], unreadable?: Argb): Grid {
  const columns = rows.reduce((max, row) => Math.max(max, row.length), 0)
  if (!isStorableSize(rows.length, columns)) return []
  const colourOf = cached((text: string) => readCell(text, unreadable))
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

/** Caches results, because a design has few colours and many cells. */
function cached<Key, Value>(derive: (key: Key) => Value): (key: Key) => Value {
  const known = new Map<Key, Value>()
  return (key) => {
    const found = known.get(key)
    if (found !== undefined) return found
    const value = derive(key)
    known.set(key, value)
    return value
  }
}
