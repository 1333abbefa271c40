import type { DesignBeadSize } from './bead_size/bead-sizes'
import { trianglePlacement, warpedSquarePlacement } from './shaped-placement'
import { triangleSideRows, warpedSquareSideRows } from './side-profile'
import { isStarVariant, type LayoutVariant } from './stagger-layout'
import { layoutStarBeads, starOf } from './star-layout'
import type { StitchStyle } from './stitch-style'

export interface DesignDimensions {
  /** "10 x 20", or the rows of one side. */
  readonly label: string
  readonly widthMm: number
  readonly heightMm: number
}

/** How large the finished piece becomes. One square of a star counts as the variant `warpedSquare`. */
export function designDimensions(design: {
  readonly rows: number
  readonly columns: number
  readonly style: StitchStyle
  readonly variant: LayoutVariant
  readonly beadSize: Pick<DesignBeadSize, 'widthMm' | 'heightMm'>
  readonly sideRows?: number | null
}): DesignDimensions {
  const { rows, columns, style, variant, beadSize } = design
  const bead = { width: beadSize.widthMm, height: beadSize.heightMm }
  const sized = (label: string, { width, height }: { width: number; height: number }) => ({
    label,
    widthMm: width,
    heightMm: height,
  })
  if (isStarVariant(variant)) {
    const star = starOf(variant, design)
    return sized(`${star.side.sideRows + 1} rows`, layoutStarBeads(star, 'front', bead).patternSize)
  }
  if (style === 'triangle' || variant === 'triangle') {
    const sideRows = design.sideRows ?? triangleSideRows(columns)
    return sized(`${sideRows} rows`, trianglePlacement(sideRows, bead).bounds)
  }
  if (style === 'warpedSquare' || variant === 'warpedSquare') {
    const sideRows = design.sideRows ?? warpedSquareSideRows(columns)
    return sized(`${sideRows} rows`, warpedSquarePlacement(sideRows, bead).bounds)
  }
  const lying = style === 'brick' || style === 'herringbone' || variant === 'rope'
  return sized(`${rows} x ${columns}`, {
    width: columns * (lying ? bead.height : bead.width),
    height: rows * (lying ? bead.width : bead.height),
  })
}
