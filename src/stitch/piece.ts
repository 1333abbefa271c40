import { columnCount, type Grid, rowCount } from '../basics/grid'
import { type BeadProportions, beadProportionsFor } from './bead-proportions'
import { type DesignBeadSize, defaultDesignBeadSize } from './bead-size/bead-sizes'
import { defaultStaggerLayout, type LayoutVariant, type StaggerLayout } from './stagger-layout'
import { StitchGeometry } from './stitch-geometry'
import type { StitchStyle } from './stitch-style'

/** Beads and how they are sewn: what charts, pages, pictures and models are made of. */
export interface Piece {
  readonly grid: Grid
  readonly style: StitchStyle
  /** Null leaves it to the stitch style. `layoutOf` tells the one that counts. */
  readonly layout: StaggerLayout | null
  readonly beadSize: DesignBeadSize
  /** Of a triangle, warped square or star, where the design states them. Otherwise they follow from the columns. */
  readonly sideRows: number | null
}

/** A grid as a piece. What is not given is as plain as it can be. */
export function pieceOf(grid: Grid, given: Partial<Piece> = {}): Piece {
  return { style: 'loom', layout: null, beadSize: defaultDesignBeadSize, sideRows: null, ...given, grid }
}

export function layoutOf({ style, layout }: Pick<Piece, 'style' | 'layout'>): StaggerLayout {
  return layout ?? defaultStaggerLayout(style)
}

/** What the piece becomes when it is finished. Rooms answer with a table over all kinds. */
export type PieceKind =
  | 'flat'
  | 'triangle'
  | 'warpedSquare'
  | 'star'
  | 'foldedLeaf'
  | 'bentLeaf'
  | 'vFold'
  | 'fringe'
  | 'ornament'
  | 'rope'

interface VariantKind {
  readonly kind: PieceKind
  /** Sewn otherwise, the layout makes nothing special. */
  readonly sewnAs?: readonly StitchStyle[]
}

const kinds: Readonly<Record<LayoutVariant, VariantKind>> = {
  standard: { kind: 'flat' },
  custom: { kind: 'flat' },
  herringbone: { kind: 'flat' },
  triangle: { kind: 'triangle' },
  leafEarring: { kind: 'foldedLeaf', sewnAs: ['peyote', 'loom'] },
  russianLeafEarring: { kind: 'bentLeaf', sewnAs: ['brick'] },
  fringeEarring: { kind: 'fringe', sewnAs: ['brick'] },
  ornament: { kind: 'ornament', sewnAs: ['crochet'] },
  rope: { kind: 'rope', sewnAs: ['crochet'] },
  warpedSquare: { kind: 'warpedSquare' },
  warpedSquareStar: { kind: 'star', sewnAs: ['warpedSquare'] },
  warpedSquareStar5Pin: { kind: 'star', sewnAs: ['warpedSquare'] },
  warpedSquareStar6Pin: { kind: 'star', sewnAs: ['warpedSquare'] },
  loomV: { kind: 'vFold' },
}

export function pieceKind(piece: Pick<Piece, 'style' | 'layout'>): PieceKind {
  const { style } = piece
  if (style === 'triangle') return 'triangle'
  const { kind, sewnAs } = kinds[layoutOf(piece).variant]
  if (kind !== 'flat' && (sewnAs?.includes(style) ?? true)) return kind
  return style === 'warpedSquare' ? 'warpedSquare' : 'flat'
}

/** Its sides belong together: none of them grows or shrinks alone. */
export function isShapedPiece(piece: Pick<Piece, 'style' | 'layout'>): boolean {
  return ['triangle', 'warpedSquare', 'star'].includes(pieceKind(piece))
}

/** Where the beads of a piece lie. Those who draw them larger name their size. */
export function pieceGeometry(
  piece: Piece,
  bead: BeadProportions = beadProportionsFor(piece.beadSize),
): StitchGeometry {
  const { grid, style, sideRows } = piece
  return new StitchGeometry({
    rows: rowCount(grid),
    columns: columnCount(grid),
    style,
    layout: layoutOf(piece),
    bead,
    sideRows,
  })
}
