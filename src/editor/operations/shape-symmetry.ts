import type { CellReference, Grid } from '../../basics/grid'
import { sideProfile, triangleSideRows, warpedSquareSideRows } from '../../stitch/side-profile'
import type { SewnGrid } from '../../stitch/stagger-remap'
import { type StarFace, starOf, starPinRows } from '../../stitch/star-layout'

/** `local` mirrors each pin or side in itself, `pinHorizontal` from tip to centre; `all` makes all of them equal. */
export type ComplexShapeMirrorMode = 'local' | 'pinHorizontal' | 'all'

/** A triangle, a warped square or a star. */
export interface ShapedPiece extends SewnGrid {
  readonly sideRows: number | null
  /** The visible face of a star, or null when one of its squares is shown lying flat. */
  readonly face: StarFace | null
  readonly square: number
}

/** The position of a bead: its pin or side, the line within it, and the index within the line. */
interface Place {
  readonly part: number
  readonly line: number
  readonly index: number
}

/** Determines which beads of a shaped piece must be equal under the chosen mirror modes. */
export class ShapeSymmetry {
  private readonly parts: readonly (readonly (readonly CellReference[])[])[]
  private readonly isFace: boolean

  constructor(
    piece: ShapedPiece,
    private readonly modes: ReadonlySet<ComplexShapeMirrorMode>,
  ) {
    this.isFace = piece.face !== null
    this.parts = piece.face ? pinsOf(piece, piece.face) : sidesOf(piece)
  }

  /** The cells that are painted together with this one, including itself. */
  twinsOf(cell: CellReference): CellReference[] {
    const place = this.placeOf(cell)
    return place ? this.twinsAt(place) : []
  }

  /** Gives all beads that must be equal the colour of the first of them. */
  applyTo(grid: Grid): Grid {
    const next = grid.map((cells) => cells.slice())
    this.parts.forEach((lines, part) => {
      lines.forEach((cells, line) => {
        cells.forEach(({ row, column }, index) => {
          const colour = next[row]?.[column]
          if (colour === undefined) return
          for (const twin of this.twinsAt({ part, line, index })) {
            if (next[twin.row]?.[twin.column] !== undefined) next[twin.row][twin.column] = colour
          }
        })
      })
    })
    return next
  }

  private placeOf({ row, column }: CellReference): Place | null {
    for (const [part, lines] of this.parts.entries()) {
      for (const [line, cells] of lines.entries()) {
        const index = cells.findIndex((cell) => cell.row === row && cell.column === column)
        if (index >= 0) return { part, line, index }
      }
    }
    return null
  }

  private twinsAt({ part, line, index }: Place): CellReference[] {
    const { parts, modes, isFace } = this
    const places = [{ line, index }]
    const lines = parts[part]
    if (isFace && modes.has('local')) places.push({ line, index: lines[line].length - 1 - index })
    if (isFace ? modes.has('pinHorizontal') : modes.has('local')) {
      places.push(...places.map((place) => ({ ...place, line: this.oppositeLine(line) })))
    }
    return (modes.has('all') ? parts : [lines]).flatMap((other) =>
      places.flatMap((place) => other[place.line]?.[place.index] ?? []),
    )
  }

  /** The corner bead of a square's side is the last line and mirrors itself. */
  private oppositeLine(line: number): number {
    const last = this.parts[0].length - 1
    if (this.isFace) return last - line
    return line === last ? line : last - 1 - line
  }
}

function pinsOf({ layout, ...piece }: ShapedPiece, face: StarFace) {
  const star = starOf(layout.variant, piece)
  return Array.from({ length: star.pins }, (_, pin) => starPinRows(star, pin, face))
}

function sidesOf({ style, layout, rows, columns, sideRows, square }: ShapedPiece) {
  const isTriangle = style === 'triangle' || layout.variant === 'triangle'
  const { starts, counts } = sideProfile(
    sideRows ?? (isTriangle ? triangleSideRows(columns) : warpedSquareSideRows(columns)),
  )
  const firstRow = 4 * square
  return Array.from({ length: Math.min(isTriangle ? 3 : 4, rows - firstRow) }, (_, side) =>
    starts.map((start, line) =>
      Array.from({ length: counts[line] }, (_, index) => ({ row: firstRow + side, column: start + index })),
    ),
  )
}
