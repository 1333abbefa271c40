/*
 * Turns the text of a design file into a name, a stitch and a grid, or throws. The sides are
 * settled and checked first, then a grid of empty cells is made and filled from the file. Wrong
 * sides or a wrong name refuse the whole file, whereas an unreadable cell only stays empty and is
 * logged.
 */
import type { Argb } from '../basics/argb'
import { argbHexToColor } from '../basics/colour-text'
import { localIsoText } from '../basics/date-time'
import { filledGrid, type Grid, isOpenableGridSize } from '../basics/grid'
import { isRecord, readMember, readRecordText } from '../basics/record-readers'
import { log } from '../platform/log'
import { type StitchStyle, stitchStyles } from '../stitch/stitch-style'

export interface ImportedDesign {
  readonly name: string
  readonly stitchStyle: StitchStyle
  readonly grid: Grid
}

/** The editor's settings, which replace missing fields of the file. */
interface EditorDefaults {
  readonly rows: number
  readonly columns: number
  readonly emptyCell: Argb
}

export function isFennickFile(fileName: string): boolean {
  return /\.fennick$/i.test(fileName)
}

/** Reads and checks the whole file before anything is changed. Throws when it contains no valid design. */
export function readDesignFile(text: string, editor: EditorDefaults, now = new Date()): ImportedDesign {
  const file: unknown = JSON.parse(text)
  if (!isRecord(file)) throw new Error('The file holds no design')
  const rows = sideOf(file.rows, editor.rows, 'rows')
  const columns = sideOf(file.columns, editor.columns, 'columns')
  // Has to come before filledGrid, or a file claiming a million rows and columns would have them
  // allocated.
  if (!isOpenableGridSize(rows, columns)) {
    throw new Error(`A design of ${rows} rows and ${columns} columns cannot be opened`)
  }
  // The first 16 characters end at the minutes: "2025-03-01T14:05" becomes "2025-03-01 14:05". An
  // empty name in the file is kept, since only null or a missing one is replaced.
  const name =
    file.name ??
    `Imported Design ${localIsoText(now.getTime() * 1000)
      .slice(0, 16)
      .replace('T', ' ')}`
  if (typeof name !== 'string') throw new Error('The name of the design is no text')

  // A missing flag means peyote here, whereas DesignDocument reads it as loom. It matters only
  // when stitchStyle is not a known one.
  const wasPeyote = (file.peyoteStyle ?? true) === true
  return {
    name,
    stitchStyle: readMember(stitchStyles, file.stitchStyle, wasPeyote ? 'peyote' : 'loom'),
    grid: readCells(file.grid, filledGrid(rows, columns, editor.emptyCell)),
  }
}

function sideOf(value: unknown, fallback: number, side: string): number {
  // Zero is not replaced by the fallback, and a text such as "3" is refused rather than converted.
  const length = value ?? fallback
  if (!Number.isInteger(length)) throw new Error(`The number of ${side} is no whole number`)
  return length as number
}

/** Cells beyond the grid are ignored. When the file has no readable cells, the grid stays as it is. */
function readCells(rows: unknown, grid: Grid): Grid {
  if (!Array.isArray(rows)) return grid
  // Texts that failed once are skipped afterwards, so a bad colour repeated in thousands of cells
  // is logged a single time.
  const unreadable = new Set<string>()
  for (const [row, beads] of grid.entries()) {
    const cells: unknown = rows[row]
    if (!Array.isArray(cells)) continue
    for (const [column, cell] of cells.slice(0, beads.length).entries()) {
      const text = readRecordText(cell) ?? ''
      if (unreadable.has(text)) continue
      try {
        // Writes into the grid that was passed in. When the text cannot be parsed, nothing is
        // assigned and the cell keeps the editor's empty colour.
        beads[column] = argbHexToColor(text)
      } catch {
        unreadable.add(text)
        log(
          `Error parsing color at [${row},${column}]: ${text.slice(0, 20)}, Error: not a hexadecimal number`,
        )
      }
    }
  }
  return grid
}
