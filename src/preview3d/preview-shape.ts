import { isEmptyBeadColor } from '../basics/argb'
import { columnCount, type Grid } from '../basics/grid'
import { layoutOf, type Piece, type PieceKind, pieceKind } from '../stitch/piece'
import { starPinCount } from '../stitch/star-layout'

/** The shapes in which a design can be shown in 3-D. */
export type PreviewShape =
  | 'flat'
  | 'circle'
  | 'arch'
  | 'ornament'
  | 'leafEarring'
  | 'russianLeaf'
  | 'loomV'
  | 'triangle'
  | 'star5'
  | 'star6'
  | 'warpedSquare'
  | 'foldedWarpedSquare'

const bands = ['circle', 'arch', 'flat'] as const
const squares = ['star5', 'star6', 'warpedSquare', 'foldedWarpedSquare'] as const

interface ShapeChoice {
  /** In the order of their buttons. */
  readonly shapes: readonly PreviewShape[]
  readonly first: PreviewShape
}

const choices: Readonly<Record<PieceKind, ShapeChoice>> = {
  flat: { shapes: bands, first: 'flat' },
  fringe: { shapes: bands, first: 'flat' },
  rope: { shapes: bands, first: 'circle' },
  ornament: { shapes: ['flat', 'ornament'], first: 'ornament' },
  foldedLeaf: { shapes: ['flat', 'leafEarring'], first: 'leafEarring' },
  bentLeaf: { shapes: ['flat', 'russianLeaf'], first: 'russianLeaf' },
  vFold: { shapes: ['flat', 'loomV'], first: 'loomV' },
  triangle: { shapes: ['triangle'], first: 'triangle' },
  warpedSquare: { shapes: squares, first: 'warpedSquare' },
  star: { shapes: squares, first: 'star5' },
}

export const shapesOf = (piece: Piece) => choices[pieceKind(piece)].shapes

export function firstShapeOf(piece: Piece): PreviewShape {
  const { first } = choices[pieceKind(piece)]
  return first === 'star5' && starPinCount(layoutOf(piece).variant) === 6 ? 'star6' : first
}

/** Which half of the grid each layer of a folded leaf shows, in the order in which the button switches between them. */
const leafEarringLayers = [
  'firstHalfBoth',
  'secondHalfBoth',
  'firstOuterSecondInner',
  'firstInnerSecondOuter',
] as const
export type LeafEarringLayers = (typeof leafEarringLayers)[number]

export const defaultLeafLayers: LeafEarringLayers = 'firstOuterSecondInner'

export function nextLeafLayers(layers: LeafEarringLayers): LeafEarringLayers {
  return leafEarringLayers[(leafEarringLayers.indexOf(layers) + 1) % leafEarringLayers.length]
}

/** The rows of a piece, without the empty row along which a leaf is folded. */
export function sewnRows({ grid, ...sewn }: Piece): Grid {
  const fold = Math.floor(grid.length / 2)
  const isFolded = pieceKind(sewn) === 'foldedLeaf' && grid[fold]?.every(isEmptyBeadColor)
  return isFolded ? grid.toSpliced(fold, 1) : grid
}

/** True when a folded leaf has two halves that can be layered. */
export function hasLeafHalves(piece: Piece): boolean {
  return pieceKind(piece) === 'foldedLeaf' && columnCount(piece.grid) < sewnRows(piece).length
}

export function leafLayerRows(piece: Piece, layers: LeafEarringLayers): { outer: Grid; inner: Grid } {
  const rows = sewnRows(piece)
  if (!hasLeafHalves(piece)) return { outer: rows, inner: rows }
  const first = rows.slice(0, Math.floor(rows.length / 2))
  const second = rows.slice(first.length)
  return {
    firstHalfBoth: { outer: first, inner: first },
    secondHalfBoth: { outer: second, inner: second },
    firstOuterSecondInner: { outer: first, inner: second },
    firstInnerSecondOuter: { outer: second, inner: first },
  }[layers]
}
