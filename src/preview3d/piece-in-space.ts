/*
 * Turns a piece into placed beads with a bounding box and a ground height. The shape in the view
 * selects a placer: most lay the grid out as a flat sheet of stitches and bend it bead by bead,
 * while triangles, squares and stars have placers of their own. The box is measured once all beads
 * are placed, and the ground is derived from it.
 */
import { isEmptyBeadColor } from '../basics/argb'
import { columnCount, type Grid } from '../basics/grid'
import { layoutOf, type Piece } from '../stitch/piece'
import { withLinesChanged } from '../stitch/stagger-layout'
import { StitchGeometry } from '../stitch/stitch-geometry'
import { packedPosition } from '../stitch/v-fold'
import {
  arch,
  type BentPlace,
  type BentSheet,
  ball,
  bentLeaf,
  flatSheet,
  foldedLeaf,
  foldedV,
  ring,
  type Sheet,
} from './bent-sheets'
import { type BeadPose, type Box, boxOf, PlacedBeads, point, type TubeSize } from './placed-beads'
import {
  defaultLeafLayers,
  firstShapeOf,
  type LeafEarringLayers,
  leafLayerRows,
  type PreviewShape,
  sewnRows,
  shapesOf,
} from './preview-shape'
import {
  delicaTube,
  type PlacedPiece,
  placeFoldedSquare,
  placeSaddle,
  placeStar,
  placeTriangle,
  triangleTube,
} from './woven-squares'

/** A finished piece in 3-D: all its beads, their size and bounding box, and the height of the ground. */
export interface PieceInSpace {
  readonly beads: PlacedBeads
  /** The index of the first bead in the inner layer of a leaf. */
  readonly innerFrom: number
  readonly tube: TubeSize
  readonly box: Box
  readonly ground: number
}

export interface PieceView {
  readonly shape: PreviewShape
  readonly leafLayers: LeafEarringLayers
}

export const firstViewOf = (piece: Piece): PieceView => ({
  shape: firstShapeOf(piece),
  leafLayers: defaultLeafLayers,
})

/** How the piece lies on a table. Triangles, squares and stars are sewn into their shape and never lie flat. */
export function restingViewOf(piece: Piece): PieceView {
  const first = firstViewOf(piece)
  return shapesOf(piece).includes('flat') ? { ...first, shape: 'flat' } : first
}

/**
 * `innerFrom` is given only by the leaf earring; for other shapes `pieceInSpace` sets it to the
 * bead count, which means that no bead is in an inner layer.
 */
interface Placing extends PlacedPiece {
  readonly innerFrom?: number
  readonly tube: TubeSize
}

/**
 * Every shape needs an entry. Some sewn shapes have a tube of fixed size, while the bent sheets
 * and the folded square take theirs from the bead size of the piece.
 */
const placers: Readonly<Record<PreviewShape, (piece: Piece, view: PieceView) => Placing>> = {
  flat: (piece) => bend(piece, flatSheet),
  circle: (piece) => bend(piece, ring),
  arch: (piece) => bend(piece, arch),
  ornament: (piece) => bend(piece, ball),
  loomV: (piece) => bend(piece, foldedV),
  russianLeaf: placeBentLeaf,
  leafEarring: placeLeaf,
  triangle: ({ grid, sideRows }) => ({ ...placeTriangle(grid, sideRows), tube: triangleTube }),
  warpedSquare: ({ grid, sideRows }) => ({ ...placeSaddle(grid, sideRows), tube: delicaTube }),
  foldedWarpedSquare: (piece) => {
    const tube = tubeOf(piece)
    return { ...placeFoldedSquare(piece.grid, piece.sideRows, tube), tube }
  },
  star5: ({ grid, sideRows }) => ({ ...placeStar(grid, sideRows, 5), tube: delicaTube }),
  star6: ({ grid, sideRows }) => ({ ...placeStar(grid, sideRows, 6), tube: delicaTube }),
}

export function pieceInSpace(piece: Piece, view: PieceView = firstViewOf(piece)): PieceInSpace {
  const { beads, floor, tube, innerFrom = beads.count } = placers[view.shape](piece, view)
  const box = boxOf(beads, tube)
  // `floor` is a depth below the origin, so its sign changes here. With a floor of 20 and a lowest
  // bead edge at -16 the ground is at -20; an edge at -21 would push it down to -21.
  const ground = floor === undefined ? box.least.y : Math.min(-floor, box.least.y)
  return { beads, innerFrom, tube, box, ground }
}

const tubeOf = ({ beadSize: { heightMm, widthMm } }: Piece): TubeSize => ({
  diameter: heightMm,
  length: widthMm,
})

function bend(piece: Piece, bent: (sheet: Sheet) => BentSheet, laidOutRows?: number): Placing {
  const sheet = sheetOf(piece, sewnRows(piece), laidOutRows)
  const beads = new PlacedBeads()
  const { bend, floor } = bent(sheet)
  layBeads(beads, sheet, bend)
  return { beads, floor, tube: sheet.bead }
}

/** Laid out with three rows per column, whatever its size, and with one empty row at the top, where the tips meet. */
function placeBentLeaf(piece: Piece): Placing {
  const { grid } = piece
  // A grid without any bead gives -1, which counts as no empty rows.
  const above = Math.max(
    0,
    grid.findIndex((cells) => !cells.every(isEmptyBeadColor)),
  )
  const trimmed = above === 0 ? [new Uint32Array(columnCount(grid)), ...grid] : grid.slice(above - 1)
  // The layout moves with the rows so that each bead keeps its stagger. With no empty row above,
  // one is added and `lines` is 1; with three, two are cut off and `lines` is -2.
  const change = { axis: 'rows', at: 0, lines: 1 - above, count: grid.length } as const
  const leaf = { ...piece, grid: trimmed, layout: withLinesChanged(layoutOf(piece), change) }
  // Five columns and five trimmed rows are laid out as 15 rows, so empty rows at the end do not
  // alter the shape. A longer grid keeps all its rows.
  return bend(leaf, bentLeaf, Math.max(3 * columnCount(grid), trimmed.length))
}

function placeLeaf(piece: Piece, { leafLayers }: PieceView): Placing {
  const { outer, inner } = leafLayerRows(piece, leafLayers)
  const beads = new PlacedBeads()
  const front = sheetOf(piece, outer)
  const { bend, floor } = foldedLeaf(front, 'outer')
  layBeads(beads, front, bend)
  // The outer layer has to be laid first: the count at this moment is the index that separates the
  // layers.
  const innerFrom = beads.count
  // Laid out with as many rows as the outer layer, so that both halves are folded from the same
  // geometry.
  const back = sheetOf(piece, inner, outer.length)
  layBeads(beads, back, foldedLeaf(back, 'inner').bend)
  return { beads, floor, innerFrom, tube: front.bead }
}

function sheetOf(piece: Piece, grid: Grid, laidOutRows = grid.length): Sheet {
  const { style } = piece
  const layout = layoutOf(piece)
  const bead = tubeOf(piece)
  const geometry = new StitchGeometry({
    rows: laidOutRows,
    columns: columnCount(grid),
    style,
    layout,
    bead: { width: bead.length, height: bead.diameter },
    widenedSpacing: true,
  })
  // Decides whether the hole of a bead runs along the rows or from row to row.
  const beadsLieSideways = style === 'brick' || style === 'herringbone' || layout.variant === 'rope'
  return { grid, geometry, bead, beadsLieSideways }
}

function layBeads(beads: PlacedBeads, { grid, geometry, beadsLieSideways }: Sheet, bend: BentSheet['bend']) {
  const rows = Math.min(grid.length, geometry.rows)
  for (let row = 0; row < rows; row++) {
    grid[row].forEach((colour, column) => {
      // Skips just this cell. Bead indices therefore count only filled cells, row by row.
      if (isEmptyBeadColor(colour)) return
      const flat = packedPosition(geometry, row, column)
      // `bend` takes the distance down the sheet first and the distance across second.
      const { at, down, across } = bend(flat.y, flat.x, row, column)
      const lean = geometry.cellTurn(row, column)
      if (!beadsLieSideways) beads.add(colour, { at, hole: across, side: down })
      else if (lean === 0) beads.add(colour, { at, hole: down, side: across })
      else beads.add(colour, leaningPose({ at, down, across }, lean))
    })
  }
}

/**
 * Turns hole and side together within the sheet, so they stay at right angles if `down` and
 * `across` are. An angle of 0 would give `down` and `across` themselves; a quarter turn makes the
 * hole point against `across` and the side along `down`.
 */
function leaningPose({ at, down, across }: BentPlace, angle: number): BeadPose {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const mix = (a: number, b: number) =>
    point(a * down.x + b * across.x, a * down.y + b * across.y, a * down.z + b * across.z)
  return { at, hole: mix(cos, -sin), side: mix(sin, cos) }
}
