/*
 * Turns a template into the initial choice for a new design.
 */
import { type DesignBeadSize, designBeadSizeFromEntry, standardBeadSize } from '../bead-size/bead-sizes'
import type { NewDesignChoice, StitchTemplate } from './stitch-template'
import { stitchTemplateCatalog } from './template-catalogue'

/** Triangles and warped squares only work with one bead size. */
export function forcesStandardBead({ stitchStyle }: StitchTemplate): boolean {
  return stitchStyle === 'triangle' || stitchStyle === 'warpedSquare'
}

export function selectTemplate(template: StitchTemplate, beadSize: DesignBeadSize): NewDesignChoice {
  // A fringe reuses the general fields: its 10 brick rows become the rows and its strand length of
  // 30 becomes paramA.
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

/**
 * This runs on import, so the catalogue must have at least one entry by then.
 */
export const firstChoice = selectTemplate(stitchTemplateCatalog[0], designBeadSizeFromEntry(standardBeadSize))
