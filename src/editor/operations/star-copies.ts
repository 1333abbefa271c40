import type { CellReference, Grid } from '../../basics/grid'
import { mirrorTemplateIndex } from '../../stitch/star-cells'
import { type Star, type StarFace, starGridRow, starPinRows } from '../../stitch/star-layout'

/** The squares that a star stores: one a pin, or one that every pin shows. */
const squaresOf = ({ hasSquarePerPin, pins }: Star) =>
  Array.from({ length: hasSquarePerPin ? pins : 1 }, (_, square) => square)

const sidesOfFace = { front: [0, 1], back: [2, 3] } as const

/** The side that lies behind a corner bead; the other beads lie before the same bead of the side 3 - side. */
const sideBehindCorner = [2, 1, 0, 3]

/** Every bead of one face also on the other, behind itself. */
export function withStarSideCopied(grid: Grid, star: Star, from: StarFace): Grid {
  const corner = star.side.beads - 1
  return withCopies(grid, (copy) => {
    for (const square of squaresOf(star)) {
      for (const side of sidesOfFace[from]) {
        for (let column = 0; column <= corner; column++) {
          const behind = column === corner ? sideBehindCorner[side] : 3 - side
          copy(
            { row: starGridRow(star, square, side), column },
            { row: starGridRow(star, square, behind), column: mirrorTemplateIndex(star.side, column) },
          )
        }
      }
    }
  })
}

/** One face in a mirror: pins change places from left to right. Their tips belong to both faces and stay. */
export function withStarSideMirrored(grid: Grid, star: Star, face: StarFace): Grid {
  const squares = squaresOf(star)
  return withCopies(grid, (copy) => {
    for (const square of squares) {
      const lines = starPinRows(star, square, face).slice(1)
      const opposite = starPinRows(star, (squares.length - square) % squares.length, face).slice(1)
      lines.forEach((cells, line) => {
        cells.forEach((cell, index) => {
          copy(cell, opposite[line][cells.length - 1 - index])
        })
      })
    }
  })
}

export function withFirstSquareRepeated(grid: Grid): Grid {
  return grid.map((_, row) => grid[row % 4])
}

function withCopies(
  grid: Grid,
  copyAll: (copy: (from: CellReference, to: CellReference) => void) => void,
): Grid {
  const next = grid.map((cells) => cells.slice())
  copyAll((from, to) => {
    const colour = grid[from.row]?.[from.column]
    if (colour !== undefined && next[to.row]?.[to.column] !== undefined) next[to.row][to.column] = colour
  })
  return next
}
