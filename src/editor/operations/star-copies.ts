import type { CellReference, Grid } from '../../basics/grid'
import { mirrorTemplateIndex } from '../../stitch/star-cells'
import { type Star, type StarFace, starGridRow, starPinRows } from '../../stitch/star-layout'

/** The indices of the squares that a star stores: one for each pin, or a single one that every pin shows. */
const squaresOf = ({ hasSquarePerPin, pins }: Star) =>
  Array.from({ length: hasSquarePerPin ? pins : 1 }, (_, square) => square)

const sidesOfFace = { front: [0, 1], back: [2, 3] } as const

/**
 * For corner beads, the side on the other face that lies behind. All other beads lie in front of the same bead of side
 * 3 - side.
 */
const sideBehindCorner = [2, 1, 0, 3]

/** Copies every bead of one face to the place behind it on the other face. */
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

/** Mirrors one face from left to right. The tips of the pins belong to both faces and stay unchanged. */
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
