import { type DesignBeadSize, designBeadSizeFromEntry, standardBeadSize } from '../bead_size/bead-sizes'
import { type StitchTemplate, stitchTemplateCatalog } from '../templates/template-catalogue'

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

/** Triangles and warped squares are laid out for one bead. */
export function forcesStandardBead({ stitchStyle }: StitchTemplate): boolean {
  return stitchStyle === 'triangle' || stitchStyle === 'warpedSquare'
}

export function selectTemplate(template: StitchTemplate, beadSize: DesignBeadSize): NewDesignChoice {
  return {
    template,
    rows: template.fringeBrickRows ?? template.defaultRows,
    columns: template.defaultColumns,
    paramA: template.fringeLength ?? template.paramA ?? 7,
    paramB: template.paramB ?? 25,
    dropCount: 1,
    starMode: template.id === 'warped_square_star' ? 'symmetricalStar' : 'normal',
    beadSize: forcesStandardBead(template) ? designBeadSizeFromEntry(standardBeadSize) : beadSize,
  }
}

export const firstChoice = selectTemplate(stitchTemplateCatalog[0], designBeadSizeFromEntry(standardBeadSize))
