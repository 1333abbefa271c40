/*
 * Gives the stitch name and row count that a pattern document shows. The name comes from the
 * layout's variant when that is not standard, and otherwise from the style, with a drop count
 * where peyote or brick has more than one.
 */
import { type LayoutVariant, type OffsetAxis, type StaggerLayout, straightLayout } from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'

/** Names of the stitches in pattern documents. Drop counts precede the name. */
const variantNames: Record<Exclude<LayoutVariant, 'standard' | 'fringeEarring'>, string> = {
  custom: 'Peyote/Herringbone',
  leafEarring: 'Peyote',
  russianLeafEarring: 'Diagonal Peyote',
  ornament: 'Crochet',
  rope: 'Crochet',
  triangle: 'Brick',
  herringbone: 'Peyote/Herringbone',
  warpedSquare: 'Peyote/Herringbone',
  warpedSquareStar: 'Peyote/Herringbone',
  warpedSquareStar5Pin: 'Peyote/Herringbone',
  warpedSquareStar6Pin: 'Peyote/Herringbone',
  loomV: 'Loom',
}

export function stitchDisplayName(style: StitchStyle, layout: StaggerLayout | null): string {
  const { variant, segments } = layout ?? straightLayout('standard')
  // The count is printed even when it is 1, unlike in the names made by `withDrops`.
  if (variant === 'fringeEarring') return `${segments[0]?.pattern.groupSize ?? 1}-drop Brick/Fringe`
  if (variant !== 'standard') return variantNames[variant]

  const withDrops = (name: string, axis: OffsetAxis) => {
    // Takes the first segment staggered along this axis. If none is, the count is 1 and the name
    // stays bare.
    const drops = segments.find(({ pattern }) => pattern.axis === axis)?.pattern.groupSize ?? 1
    return drops > 1 ? `${drops}-drop ${name}` : name
  }
  switch (style) {
    case 'loom':
      return 'Loom'
    case 'peyote':
      return withDrops('Peyote', 'columns')
    case 'brick':
      return withDrops('Brick', 'rows')
    case 'crochet':
      return 'Crochet'
    default:
      return 'Peyote/Herringbone'
  }
}

/** Rows as weavers count them: in peyote, two for each row of the grid. */
export function displayRowCount(style: StitchStyle, rows: number, stitchName: string): number {
  // The name must be the whole word, in any case: `3-drop Peyote` does not match, so it doubles
  // only when the style is peyote.
  return style === 'peyote' || stitchName.toLowerCase() === 'peyote' ? rows * 2 : rows
}
