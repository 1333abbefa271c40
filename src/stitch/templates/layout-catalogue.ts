/*
 * Names the layouts and finds the name that fits a given layout and stitch style. A row table is
 * turned into descriptors once, when the module loads, and lookups search that list. Without a
 * layout the style alone decides; a variant other than standard decides by itself; a standard
 * layout is classified by the axis, group size and phases of its first segment.
 */
import type { LayoutVariant, StaggerLayout } from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'

type LayoutCategory = 'earring' | 'bracelet' | 'advanced'

/** A layout with a name. Saved designs store its id. */
export interface LayoutDescriptor {
  /**
   * Saved designs refer to this value, so renaming an id would leave their stored names without a
   * match.
   */
  readonly id: string
  readonly displayName: string
  readonly shortName: string
  readonly stitchStyle: StitchStyle
  /**
   * Each variant except `standard` occurs in one row, which lets a layout be found by its variant
   * alone.
   */
  readonly variant: LayoutVariant
  readonly category: LayoutCategory
  readonly tags: readonly string[]
  readonly sortOrder: number
}

/**
 * Order: sort order, id, display name, short name, style, variant, category, tags. The three names
 * in a row are all plain strings, so the compiler does not notice when they are swapped.
 */
type Row = [number, string, string, string, StitchStyle, LayoutVariant, LayoutCategory, string]

// biome-ignore format: one layout a line.
const rows: readonly Row[] = [
  [10, 'loom', 'Loom', 'Loom', 'loom', 'standard', 'bracelet', 'basic rectangular'],
  [15, 'loom_v', 'Loom V', 'Loom V', 'loom', 'loomV', 'bracelet', 'loom v-fold miter bracelet'],
  [20, 'peyote_1drop', 'Peyote 1-Drop', 'Peyote 1D', 'peyote', 'standard', 'bracelet', 'peyote basic'],
  [21, 'peyote_2drop', 'Peyote 2-Drop', 'Peyote 2D', 'peyote', 'standard', 'advanced', 'peyote k-drop'],
  [22, 'peyote_3drop', 'Peyote 3-Drop', 'Peyote 3D', 'peyote', 'standard', 'advanced', 'peyote k-drop'],
  [25, 'peyote_gourd', 'Peyote Gourd', 'Peyote Gourd', 'peyote', 'standard', 'advanced', 'peyote gourd 3-phase'],
  [30, 'brick_1drop', 'Brick 1-Drop', 'Brick 1D', 'brick', 'standard', 'bracelet', 'brick basic'],
  [31, 'brick_2drop', 'Brick 2-Drop', 'Brick 2D', 'brick', 'standard', 'advanced', 'brick k-drop'],
  [32, 'brick_3drop', 'Brick 3-Drop', 'Brick 3D', 'brick', 'standard', 'advanced', 'brick k-drop'],
  [35, 'brick_gourd', 'Brick Gourd', 'Brick Gourd', 'brick', 'standard', 'advanced', 'brick gourd 3-phase'],
  [36, 'brick_3on4loom', 'Brick 3-on-4 Loom', '3-B/4-L', 'brick', 'standard', 'advanced', 'brick hybrid loom'],
  [37, 'herringbone', 'Herringbone', 'Herringbone', 'herringbone', 'herringbone', 'bracelet', 'herringbone v-shape chevron'],
  [40, 'triangle_earring', 'Triangle Earring', 'Triangle', 'triangle', 'triangle', 'earring', 'earring triangle'],
  [41, 'leaf_earring', 'Leaf Earring', 'Leaf', 'peyote', 'leafEarring', 'earring', 'earring peyote leaf'],
  [42, 'russian_leaf_earring', 'Russian Leaf Earring', 'R-Leaf', 'brick', 'russianLeafEarring', 'earring', 'earring brick leaf russian'],
  [43, 'fringe_earring', 'Fringe Earring', 'Fringe', 'brick', 'fringeEarring', 'earring', 'earring brick fringe'],
  [44, 'warped_square', 'Warped Square', 'Warped Sq.', 'warpedSquare', 'warpedSquare', 'earring', 'earring warped square 3d'],
  [45, 'warped_square_star', 'Warped Square Star (Symmetrical)', 'Star Sq.', 'warpedSquare', 'warpedSquareStar', 'earring', 'earring warped square star 3d'],
  [46, 'warped_square_star_5pin', 'Warped Square Star (5 Pin)', 'Star 5', 'warpedSquare', 'warpedSquareStar5Pin', 'earring', 'earring warped square star 5pin 3d'],
  [47, 'warped_square_star_6pin', 'Warped Square Star (6 Pin)', 'Star 6', 'warpedSquare', 'warpedSquareStar6Pin', 'earring', 'earring warped square star 6pin 3d'],
  [50, 'crochet_ornament', 'Bead Crochet Ornament', 'Ornament', 'crochet', 'ornament', 'advanced', 'crochet ornament ball sphere'],
  [51, 'crochet_rope', 'Bead Crochet Rope', 'Rope', 'crochet', 'rope', 'advanced', 'crochet rope bracelet'],
  [100, 'custom', 'Custom Layout', 'Custom', 'peyote', 'custom', 'advanced', 'custom user-defined'],
]

/**
 * Tags are written as one string and split at single spaces, so `peyote k-drop` becomes two tags
 * and a tag cannot contain a space. The list keeps the table's order and is not sorted by
 * `sortOrder`.
 */
const allLayouts: readonly LayoutDescriptor[] = rows.map(
  ([sortOrder, id, displayName, shortName, stitchStyle, variant, category, tags]) => ({
    id,
    displayName,
    shortName,
    stitchStyle,
    variant,
    category,
    tags: tags.split(' '),
    sortOrder,
  }),
)

/**
 * Returns null for a null or unknown id, which lets a caller fall back to the stored layout. The
 * match is exact, including case.
 */
export function findLayoutById(id: string | null): LayoutDescriptor | null {
  return allLayouts.find((layout) => layout.id === id) ?? null
}

/**
 * For ids that come from this module. Each id that `idsOfStyles` or `standardLayoutId` can produce
 * needs a row in the table, because the assertion hides a missing one from the compiler.
 */
const knownLayout = (id: string) => findLayoutById(id)!

/** The catalogue entry that matches a stored layout. Only its first segment is compared. */
function layoutForTemplate(layout: StaggerLayout, style: StitchStyle): LayoutDescriptor {
  // The style is ignored here: a loom design with a custom layout gets the `custom` entry,
  // although that entry lists peyote. A new variant needs a row of its own, or this returns
  // undefined.
  if (layout.variant !== 'standard') return allLayouts.find(({ variant }) => variant === layout.variant)!
  return knownLayout(standardLayoutId(layout, style))
}

/**
 * The entry for a style without a layout, and the fallback for a standard layout that has no
 * closer match.
 */
const idsOfStyles: Record<StitchStyle, string> = {
  loom: 'loom',
  peyote: 'peyote_1drop',
  brick: 'brick_1drop',
  triangle: 'triangle_earring',
  crochet: 'crochet_ornament',
  herringbone: 'herringbone',
  warpedSquare: 'warped_square',
}

/**
 * The order of the tests matters: the phase sequence is checked before the group size, so a gourd
 * layout with a group size of 2 is still a gourd and not a two-drop.
 */
function standardLayoutId({ segments }: StaggerLayout, style: StitchStyle): string {
  if (style === 'loom' || segments.length === 0) return 'loom'
  const { axis, groupSize, sequence } = segments[0].pattern
  const staggerAxis = style === 'peyote' ? 'columns' : style === 'brick' ? 'rows' : null
  // Styles other than peyote and brick have no stagger axis to compare. Warped square differs from
  // its entry in `idsOfStyles`: with an explicit standard layout it counts as loom, and with no
  // layout at all as `warped_square`.
  if (staggerAxis === null) return style === 'warpedSquare' ? 'loom' : idsOfStyles[style]
  if (axis !== staggerAxis) return 'loom'
  // Three phases that all differ, in whatever order they come.
  if (sequence.length === 3 && new Set(sequence).size === 3) return `${style}_gourd`
  if (style === 'brick' && groupSize === 1 && sequence.length === 7) return 'brick_3on4loom'
  // The table has entries for two and three drops. Peyote with a group size of 3 gives
  // `peyote_3drop`, while 5 falls back to `peyote_1drop`.
  return groupSize === 2 || groupSize === 3 ? `${style}_${groupSize}drop` : idsOfStyles[style]
}

export function layoutForStitchStyle(layout: StaggerLayout | null, style: StitchStyle): LayoutDescriptor {
  return layout ? layoutForTemplate(layout, style) : knownLayout(idsOfStyles[style])
}
