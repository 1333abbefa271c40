/*
 * Lists what a new design can start from, as plain data. Each entry passes through `template`,
 * which lays its own values over shared defaults, and ready-made layouts come from
 * `layout-builders.ts`. Flat pieces are described by rows and columns with their limits and steps,
 * while several shaped earrings add numbers of their own in `paramA` and `paramB`. No grid is
 * created here.
 */
import { ornamentLayout, ropeLayout, type StaggerLayout } from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'
import {
  brick3on4Layout,
  brickDropLayout,
  gourdLayout,
  herringboneLayout,
  loomVLayout,
  peyoteDropLayout,
} from './layout-builders'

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

/** What a new design can begin with, and the numbers that its maker may choose. */
export interface StitchTemplate {
  /**
   * Not interchangeable with the ids in `layout-catalogue.ts`. Many are equal, but `brick_3on4`
   * and `custom_layout` have no layout of that name, so `findLayoutById` returns null for them.
   */
  readonly id: string
  readonly name: string
  readonly description: string
  readonly stitchStyle: StitchStyle
  readonly category: 'bracelet' | 'earring'
  readonly icon: TemplateIcon
  /**
   * Null when the entry names no layout. `layoutForStitchStyle` then goes by the style alone, so
   * null cannot tell the folded leaf from plain peyote: both give `peyote_1drop`.
   */
  readonly layout: StaggerLayout | null
  /**
   * Zero for the warped square, star and triangle, whose size follows from `paramA`; there the
   * default lies below `minRows`. For the folded leaf, 52 rows and 35 columns follow from width 5
   * and length 25: 2 * (25 + 1) rows, without the separator row, and 25 + 2 * 5 columns.
   */
  readonly defaultRows: number
  readonly minRows: number
  readonly maxRows: number
  /**
   * Two for the kite and Loom V, whose minimum and default are even too, so stepping from them
   * stays on even numbers. `buildKiteTemplate` would round an odd number up.
   */
  readonly rowStep: number
  readonly defaultColumns: number
  readonly minColumns: number
  readonly maxColumns: number
  /**
   * Two for the kite alone. Loom V keeps a step of 1, so both odd widths, like its default of 21,
   * and even ones can be reached.
   */
  readonly columnStep: number
  /** Side rows of a triangle or warped square, width of a folded leaf, columns of a leaf. */
  readonly paramA?: number
  /**
   * The limits of the leaves repeat those in `earring-templates.ts` and should change together
   * with them. `leafEarringSize` clamps the width to 2 to 8 and the length to 15 to 40, so a
   * folded leaf made 10 wide would come back as 8 when its outline is rebuilt.
   * `russianLeafEarringTemplate` raises its columns to at least 11 and its width to at least 6.
   */
  readonly paramAMin?: number
  readonly paramAMax?: number
  /** Length of a folded leaf, width of a leaf. */
  readonly paramB?: number
  readonly paramBMin?: number
  readonly paramBMax?: number
  /**
   * Set by the fringe entry alone, which has 10 rows of brick above a fringe of 30.
   */
  readonly fringeBrickRows?: number
  readonly fringeLength?: number
}

/**
 * The fields without a sensible default, which the compiler therefore demands from each entry.
 */
type Named = Pick<StitchTemplate, 'id' | 'name' | 'description' | 'stitchStyle' | 'icon'>

/**
 * `details` is spread last so that its values win. A key passed explicitly as undefined would also
 * replace its default. The `paramA`, `paramB` and fringe fields have no defaults and stay absent
 * unless an entry sets them.
 */
const template = (details: Named & Partial<StitchTemplate>): StitchTemplate => ({
  category: 'bracelet',
  layout: null,
  defaultRows: 20,
  minRows: 1,
  maxRows: 200,
  rowStep: 1,
  defaultColumns: 15,
  minColumns: 1,
  maxColumns: 200,
  columnStep: 1,
  ...details,
})

/**
 * Raises the upper limits from 200 to 300 for the flat loom, peyote and brick entries, leaving
 * minimums, steps and defaults alone.
 */
const upTo300 = { maxRows: 300, maxColumns: 300 }

/**
 * An entry needs to state just what differs from the defaults of 20 rows by 15 columns, one step
 * at a time. Some values depend on each other: the 28 default rows of `brick_3on4` are four full
 * repeats of its seven-row sequence, so another default would end partway through a repeat unless
 * it is also a multiple of 7.
 */
export const stitchTemplateCatalog: readonly StitchTemplate[] = [
  template({
    id: 'loom',
    name: 'Loom/Square',
    description: 'Standard rectangular grid with no stagger',
    stitchStyle: 'loom',
    icon: 'grid',
    ...upTo300,
  }),
  template({
    id: 'peyote_1drop',
    name: 'Peyote',
    description: 'Column-based stagger pattern',
    stitchStyle: 'peyote',
    icon: 'peyote',
    ...upTo300,
  }),
  template({
    id: 'peyote_2drop',
    name: 'Peyote 2-Drop',
    description: '2-column stagger pattern',
    stitchStyle: 'peyote',
    icon: 'peyoteTwoDrop',
    layout: peyoteDropLayout(2),
    ...upTo300,
  }),
  template({
    id: 'peyote_gourd',
    name: 'Peyote Gourd',
    description: 'Gourd-shaped curved pattern',
    stitchStyle: 'peyote',
    icon: 'peyoteGourd',
    layout: gourdLayout('columns'),
    ...upTo300,
  }),
  template({
    id: 'brick_1drop',
    name: 'Brick',
    description: 'Row-based stagger pattern',
    stitchStyle: 'brick',
    icon: 'brick',
    ...upTo300,
  }),
  template({
    id: 'brick_2drop',
    name: 'Brick 2-Drop',
    description: '2-row stagger pattern',
    stitchStyle: 'brick',
    icon: 'brickTwoDrop',
    layout: brickDropLayout(2),
    ...upTo300,
  }),
  template({
    id: 'brick_gourd',
    name: 'Brick Gourd',
    description: 'Gourd-shaped curved pattern',
    stitchStyle: 'brick',
    icon: 'brickGourd',
    layout: gourdLayout('rows'),
    ...upTo300,
  }),
  template({
    id: 'brick_3on4',
    name: 'Brick 3-on-4',
    description: '3 rows brick + 4 rows loom pattern',
    stitchStyle: 'brick',
    icon: 'layers',
    layout: brick3on4Layout,
    defaultRows: 28,
    ...upTo300,
  }),
  template({
    id: 'herringbone',
    name: 'Kite - Herringbone',
    description: 'V-shaped chevron pattern',
    stitchStyle: 'herringbone',
    category: 'earring',
    icon: 'kite',
    layout: herringboneLayout,
    minRows: 2,
    rowStep: 2,
    defaultColumns: 20,
    minColumns: 2,
    columnStep: 2,
  }),
  template({
    id: 'loom_v',
    name: 'Loom V',
    description: 'Loom grid with V-cut for miter fold bracelet',
    stitchStyle: 'loom',
    icon: 'loomV',
    layout: loomVLayout,
    defaultRows: 100,
    minRows: 4,
    rowStep: 2,
    defaultColumns: 21,
    minColumns: 3,
  }),
  template({
    id: 'crochet_ornament',
    name: 'Crochet Ornament',
    description: 'Bead crochet ornament/ball pattern',
    stitchStyle: 'crochet',
    icon: 'globe',
    layout: ornamentLayout,
    defaultRows: 79,
    minRows: 10,
    defaultColumns: 38,
    minColumns: 10,
  }),
  template({
    id: 'crochet_rope',
    name: 'Crochet Rope',
    description: 'Bead crochet rope bracelet pattern',
    stitchStyle: 'crochet',
    icon: 'rope',
    layout: ropeLayout,
  }),
  template({
    id: 'warped_square',
    name: 'Warped Square',
    description: '4-sector origami saddle (Hyperbolic Paraboloid)',
    stitchStyle: 'warpedSquare',
    category: 'earring',
    icon: 'warpedSquare',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 5,
    paramAMin: 3,
    paramAMax: 35,
  }),
  template({
    id: 'warped_square_star',
    name: 'Star',
    description: 'Warped-square star templates',
    stitchStyle: 'warpedSquare',
    category: 'earring',
    icon: 'star',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 6,
    paramAMin: 4,
    paramAMax: 35,
  }),
  template({
    id: 'triangle_earring',
    name: 'Triangle',
    description: 'Symmetrical triangle earring',
    stitchStyle: 'triangle',
    category: 'earring',
    icon: 'triangle',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 7,
    paramAMin: 3,
    paramAMax: 35,
  }),
  template({
    id: 'leaf_earring',
    name: 'Folded Leaf',
    description: 'Double Layer leaf-shaped earring (Peyote)',
    stitchStyle: 'peyote',
    category: 'earring',
    icon: 'foldedLeaf',
    defaultRows: 52,
    defaultColumns: 35,
    paramA: 5,
    paramAMin: 2,
    paramAMax: 8,
    paramB: 25,
    paramBMin: 15,
    paramBMax: 40,
  }),
  template({
    id: 'russian_leaf_earring',
    name: 'Leaf',
    description: 'Single layer leaf-shaped earring (Brick)',
    stitchStyle: 'brick',
    category: 'earring',
    icon: 'leaf',
    defaultRows: 25,
    paramA: 15,
    paramAMin: 11,
    paramAMax: 30,
    paramB: 11,
    paramBMin: 6,
    paramBMax: 20,
  }),
  template({
    id: 'fringe_earring',
    name: 'Fringe',
    description: 'Brick top with dangling fringe',
    stitchStyle: 'brick',
    category: 'earring',
    icon: 'fringe',
    defaultRows: 25,
    fringeBrickRows: 10,
    fringeLength: 30,
  }),
  template({
    id: 'custom_layout',
    name: 'Custom',
    description: 'Create your own custom stagger layout',
    stitchStyle: 'loom',
    icon: 'sliders',
  }),
]
