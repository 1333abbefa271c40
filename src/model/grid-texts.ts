import type { Argb } from '../colour/argb'
import { argbHexText, normalizePatternHex } from '../colour/colour-text'
import { filledGrid, type Grid } from './grid'

/** Nothing that claims more than this is ever built: designs come from other people, too. */
const mostStoredCells = 1_000_000

export function isStorableSize(rows: number, columns: number): boolean {
  return rows >= 1 && columns >= 1 && rows * columns <= mostStoredCells
}

/** A text for each cell, as designs have always been stored. */
export function gridTexts(grid: Grid): string[][] {
  const textOf = remembering(argbHexText)
  return grid.map((row) => Array.from(row, (colour) => textOf(colour)))
}

/** The way back. Throws at a text that is no colour, unless the caller knows what to show instead. */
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

/** A design has few colours and many cells. */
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
