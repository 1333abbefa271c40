import { columnCount, type Grid, rowCount } from '../basics/grid'
import { type BeadProportions, beadProportionsFor } from './bead-proportions'
import { type DesignBeadSize, defaultDesignBeadSize } from './bead-size/bead-sizes'
import { defaultStaggerLayout, type LayoutVariant, type StaggerLayout } from './stagger-layout'
import { StitchGeometry } from './stitch-geometry'
import type { StitchStyle } from './stitch-style'

/** Beads and the stitch that holds them: the input of charts, pages, pictures and 3-D models. */
export interface Piece {
  readonly grid: Grid
  readonly style: StitchStyle
  /** Null stands for the default layout of the stitch style: read it with `layoutOf`. */
  readonly layout: StaggerLayout | null
  readonly beadSize: DesignBeadSize
  /**
   * The number of side rows of a triangle, warped square or star, if the design states it. Otherwise it is derived from
   * the columns.
   */
  readonly sideRows: number | null
}

/** A piece with this grid; loom stitch and default bead size unless given. */
export function pieceOf(grid: Grid, details: Partial<Piece> = {}): Piece {
  return { style: 'loom', layout: null, beadSize: defaultDesignBeadSize, sideRows: null, ...details, grid }
}

export function layoutOf({ style, layout }: Pick<Piece, 'style' | 'layout'>): StaggerLayout {
  return layout ?? defaultStaggerLayout(style)
}

/** The kind of finished piece. Modules that treat kinds differently have a table with an entry for each one. */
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
  /** The layout only has this meaning with one of these stitch styles. */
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

/** Whether the piece consists of connected sides, so that single rows or columns cannot be added or removed. */
export function isShapedPiece(piece: Pick<Piece, 'style' | 'layout'>): boolean {
  return ['triangle', 'warpedSquare', 'star'].includes(pieceKind(piece))
}

/** The geometry of the piece. Callers that draw larger beads pass their size. */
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
