/** A set of cells of one grid, stored as a byte per cell. It never contains cells outside the grid. */
export class CellMask {
  /**
   * Row by row: the cell (row, column) is at row * columns + column.
   */
  private readonly marks: Uint8Array
  /**
   * Kept equal to the number of marked bytes, so that size needs no scan.
   */
  private count = 0

  constructor(
    readonly rows: number,
    readonly columns: number,
  ) {
    this.marks = new Uint8Array(rows * columns)
  }

  get size(): number {
    return this.count
  }

  has(row: number, column: number): boolean {
    // The bounds check must come first: with 4 columns, (0, 4) would otherwise read index 4, which
    // is cell (1, 0).
    return this.contains(row, column) && this.marks[row * this.columns + column] === 1
  }

  add(row: number, column: number): void {
    // Skipping cells already present keeps the count right.
    if (!this.contains(row, column) || this.has(row, column)) return
    this.marks[row * this.columns + column] = 1
    this.count++
  }

  /** In reading order. */
  forEach(visit: (row: number, column: number) => void): void {
    for (let index = 0; index < this.marks.length; index++) {
      if (this.marks[index]) visit(Math.floor(index / this.columns), index % this.columns)
    }
  }

  private contains(row: number, column: number): boolean {
    return row >= 0 && column >= 0 && row < this.rows && column < this.columns
  }
}

/**
 * Calls belongs once for each cell, in reading order.
 */
export function cellsWhere(
  rows: number,
  columns: number,
  belongs: (row: number, column: number) => boolean,
): CellMask {
  const cells = new CellMask(rows, columns)
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) if (belongs(row, column)) cells.add(row, column)
  }
  return cells
}
