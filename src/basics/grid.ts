import { type Argb, noBead } from './argb'
import { perObject } from './per-object'

/** The colour of one bead; alpha 0 means that the cell has no bead. */
export type GridCell = Argb

/** Rows of beads, `grid[row][column]`. A published grid never changes: an edit copies the rows it touches. */
export type Grid = readonly Uint32Array[]

/** A place in a grid, counted from 0. */
export interface CellReference {
  readonly row: number
  readonly column: number
}

export const smallestGridSide = 3
export const largestGridSide = 300
const maxGridCells = 90_000

/** Whether the editor's own controls allow this size. Imported designs may be smaller. */
export function isValidGridSize(rows: number, columns: number): boolean {
  return (
    rows >= smallestGridSide &&
    columns >= smallestGridSide &&
    rows <= largestGridSide &&
    columns <= largestGridSide &&
    rows * columns <= maxGridCells
  )
}

/**
 * Whether an imported design of this size can be opened. Unlike in the editor's own controls, a single bead is enough.
 */
export function isOpenableGridSize(rows: number, columns: number): boolean {
  return rows >= 1 && columns >= 1 && rows * columns <= maxGridCells
}

export function filledGrid(rows: number, columns: number, colour: GridCell = noBead): Grid {
  return Array.from({ length: rows }, () => new Uint32Array(columns).fill(colour))
}

export function gridFrom(rows: readonly (readonly GridCell[])[]): Grid {
  return rows.map((row) => Uint32Array.from(row))
}

export const rowCount = (grid: Grid) => grid.length
export const columnCount = (grid: Grid) => grid[0]?.length ?? 0

/** The grid with rows and columns swapped. */
export function transposed(grid: Grid): Grid {
  return Array.from({ length: columnCount(grid) }, (_, column) =>
    Uint32Array.from(grid, (cells) => cells[column] ?? noBead),
  )
}

/** The grid with one bead changed. Rows that stay the same are shared with the old grid. */
export function withBead(grid: Grid, row: number, column: number, colour: GridCell): Grid {
  if (grid[row][column] === colour) return grid
  const next = grid.slice()
  next[row] = grid[row].slice()
  next[row][column] = colour
  return next
}

/** Changes every cell. Returns the same grid when no cell is different. */
export function mapCells(
  grid: Grid,
  change: (colour: GridCell, row: number, column: number) => GridCell,
): Grid {
  return reuseEqualRows(
    grid,
    grid.map((cells, row) => cells.map((colour, column) => change(colour, row, column))),
  )
}

/** Like `mapCells` where only the colour matters. Neighbours of one colour share a single call. */
export function mapColours(grid: Grid, change: (colour: GridCell) => GridCell): Grid {
  const changed = grid.map((cells) => {
    const next = cells.slice()
    let lastColour = noBead
    let newColour = change(noBead)
    for (let column = 0; column < next.length; column++) {
      if (next[column] !== lastColour) {
        lastColour = next[column]
        newColour = change(lastColour)
      }
      next[column] = newColour
    }
    return next
  })
  return reuseEqualRows(grid, changed)
}

/**
 * The new grid, but with the old grid's own row objects where their beads are equal. This saves memory, and values
 * cached per row stay valid. Returns the old grid itself when no bead changed.
 */
export function reuseEqualRows(old: Grid, grid: Grid): Grid {
  let changed = grid.length !== old.length
  const shared = grid.map((cells, row) => {
    if (cells === old[row] || haveSameBeads(cells, old[row])) return old[row]
    changed = true
    return cells
  })
  return changed ? shared : old
}

function haveSameBeads(cells: Uint32Array, others: Uint32Array | undefined): boolean {
  if (cells.length !== others?.length) return false
  for (let column = 0; column < cells.length; column++) if (cells[column] !== others[column]) return false
  return true
}

/** Caches a value derived from a grid for as long as the grid exists. */
export function perGrid<T>(derive: (grid: Grid) => T): (grid: Grid) => T {
  return perObject(derive)
}

/** A hash of all colours, the same on every device. */
export const gridHashOf = perGrid((grid) => {
  let hash = 0
  for (const cells of grid) {
    for (const colour of cells) hash = (Math.imul(hash, 31) + colour) | 0
  }
  return String(hash)
})
