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

/** What a new design can begin with: the numbers that its maker may choose, the piece they make, its picture. */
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
  /** Rows or columns that move together: as many as the user wants where the stitch can take several. */
  readonly drops: 1 | 2 | 'free'
  /** Shaped pieces have numbers of their own in place of rows and columns. */
  readonly ownNumbers: readonly OwnNumber[]
  /** Side rows of a triangle or warped square, width of a folded leaf, columns of a leaf. */
  readonly paramA?: number
  readonly paramAMin?: number
  readonly paramAMax?: number
  /** Length of a folded leaf, width of a leaf. */
  readonly paramB?: number
  readonly paramBMin?: number
  readonly paramBMax?: number
  readonly fringeBrickRows?: number
  readonly fringeLength?: number
  /** Empty cells, or white beads in the shape of the piece. */
  readonly begin: (choice: NewDesignChoice) => BegunPiece
  readonly sample: TemplateSample
}

export type BegunPiece = Pick<Piece, 'grid' | 'layout' | 'sideRows'>

type OwnNumber = readonly [name: string, field: 'paramA' | 'paramB']

export type StarMode = 'normal' | 'symmetricalStar' | 'star5Pin' | 'star6Pin'

/** What the user has chosen for a new design. */
export interface NewDesignChoice {
  readonly template: StitchTemplate
  /** Groups of lines where the template moves several together; the brick part alone of a fringe earring. */
  readonly rows: number
  readonly columns: number
  /** The template's own numbers, or the length of a fringe. */
  readonly paramA: number
  readonly paramB: number
  readonly dropCount: number
  readonly starMode: StarMode
  readonly beadSize: DesignBeadSize
}

/** A number for each bead; beads whose numbers have the same whole part share a colour. */
export type Motif = (row: number, column: number) => number

/** What a template's picture shows. Rows and columns count from the middle of the piece. */
interface TemplateSample {
  readonly motif: Motif
  /** Fewer beads than the template begins with, so that each can be seen. */
  readonly choice?: Partial<NewDesignChoice>
  /** For a template that leaves the layout to the maker. */
  readonly layout?: StaggerLayout
  /** The columns count from the middle of each row's own beads: the stripes follow a band that wanders. */
  readonly followsBand?: boolean
  /** Brings a piece closer that leaves much of a design's picture empty. A card is smaller. */
  readonly zoom?: number
  /** For a piece that is known by its shape, which its flat pattern does not show. */
  readonly painter?: (piece: Piece) => Painter
}
