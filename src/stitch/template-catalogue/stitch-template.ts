import type { DesignBeadSize } from '../bead-size/bead-sizes'
import type { Piece } from '../piece'
import type { Painter } from '../previews/drawing-fit'
import type { StaggerLayout } from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'

export type TemplateIcon =
  | 'grid'
  | 'layers'
  | 'globe'
  | 'star'
  | 'sliders'
  | 'peyote'
  | 'peyoteTwoDrop'
  | 'peyoteGourd'
  | 'brick'
  | 'brickTwoDrop'
  | 'brickGourd'
  | 'kite'
  | 'loomV'
  | 'rope'
  | 'warpedSquare'
  | 'triangle'
  | 'foldedLeaf'
  | 'leaf'
  | 'fringe'

/**
 * An entry of the new-design dialog: the numbers that the user can choose, the piece that they create, and its picture.
 */
export interface StitchTemplate {
  readonly id: string
  readonly name: string
  readonly description: string
  readonly stitchStyle: StitchStyle
  readonly category: 'bracelet' | 'earring'
  readonly icon: TemplateIcon
  readonly layout: StaggerLayout | null
  readonly defaultRows: number
  readonly minRows: number
  readonly maxRows: number
  readonly rowStep: number
  readonly defaultColumns: number
  readonly minColumns: number
  readonly maxColumns: number
  readonly columnStep: number
  /** The number of rows or columns that move together. `free` lets the user choose it. */
  readonly drops: 1 | 2 | 'free'
  /** Shaped pieces replace rows and columns by numbers of their own. */
  readonly ownNumbers: readonly OwnNumber[]
  /** The side rows of a triangle or warped square, the width of a folded leaf, or the columns of a leaf. */
  readonly paramA?: number
  readonly paramAMin?: number
  readonly paramAMax?: number
  /** The length of a folded leaf, or the width of a leaf. */
  readonly paramB?: number
  readonly paramBMin?: number
  readonly paramBMax?: number
  readonly fringeBrickRows?: number
  readonly fringeLength?: number
  /** The grid starts with empty cells, or with white beads in the outline of the piece. */
  readonly createPiece: (choice: NewDesignChoice) => InitialPiece
  readonly sample: TemplateSample
}

export type InitialPiece = Pick<Piece, 'grid' | 'layout' | 'sideRows'>

type OwnNumber = readonly [name: string, field: 'paramA' | 'paramB']

export type StarMode = 'normal' | 'symmetricalStar' | 'star5Pin' | 'star6Pin'

/** The user's choices for a new design. */
export interface NewDesignChoice {
  readonly template: StitchTemplate
  /** Counts groups where the template moves several lines together. For a fringe earring, only the brick part. */
  readonly rows: number
  readonly columns: number
  /** The template's own numbers, or the length of a fringe. */
  readonly paramA: number
  readonly paramB: number
  readonly dropCount: number
  readonly starMode: StarMode
  readonly beadSize: DesignBeadSize
}

/** Returns a number for each bead; beads whose numbers have the same integer part share a colour. */
export type Motif = (row: number, column: number) => number

/** The content of a template's picture. Rows and columns are counted from the middle of the piece. */
interface TemplateSample {
  readonly motif: Motif
  /** Fewer beads than the template's default, so that each one is visible. */
  readonly choice?: Partial<NewDesignChoice>
  /** For a template whose layout is chosen by the user. */
  readonly layout?: StaggerLayout
  /** Columns are counted from the middle of each row's own beads, so that stripes follow a band that moves sideways. */
  readonly followsBand?: boolean
  /** Enlarges a piece that would leave much of its picture empty. */
  readonly zoom?: number
  /** For a piece that is recognised by its shape, which the flat pattern does not show. */
  readonly painter?: (piece: Piece) => Painter
}
