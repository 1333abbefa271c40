import { opaqueWhite } from '../../basics/argb'
import { clamp } from '../../basics/rounding'
import { usedGridColours } from '../../colour/used-colours'
import { defaultBeadSizeEntry } from '../../stitch/bead-size/bead-size-catalogue'
import { designBeadSizeFromEntry } from '../../stitch/bead-size/bead-sizes'
import { firstAxis, isStarVariant, phaseAt, type StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import {
  leafEarringSize,
  leafEarringTemplate,
  russianLeafEarringTemplate,
} from '../../stitch/templates/earring-templates'
import { applyGridTemplate, type GridTemplate } from '../../stitch/templates/grid-template'
import {
  brick3on4Layout,
  brickDropLayout,
  fringeLayout,
  gourdLayout,
  herringboneLayout,
  leafEarringLayout,
  peyoteDropLayout,
  russianLeafLayout,
} from '../../stitch/templates/layout-builders'
import { layoutForStitchStyle } from '../../stitch/templates/layout-catalogue'
import {
  type GridSize,
  triangleDimensions,
  warpedSquareDimensions,
} from '../../stitch/templates/shaped-grids'
import { resizedGrid } from '../operations/resize-grid'
import { createDesignFromLayout } from './create-design'
import { isWithinLimits, runEdit } from './edit-pipeline'
import { openGrid, openGridSize } from './grid-store'
import {
  currentStitch,
  drawColorProvider,
  effectiveStaggerLayout,
  type Stitch,
  stitchOf,
} from './stitch-state'
import { hasUnsavedWork } from './unsaved-work'

/** A variant of a stitch that an open design can be converted to. */
export interface StitchVariant {
  readonly key: string
  readonly name: string
  /** Null stands for the default layout of the style. */
  readonly layout: StaggerLayout | null
}

export const stitchVariants: Partial<Record<StitchStyle, readonly StitchVariant[]>> = {
  peyote: [
    { key: 'peyote_1drop', name: 'Peyote 1D', layout: null },
    { key: 'peyote_2drop', name: 'Peyote 2D', layout: peyoteDropLayout(2) },
    { key: 'peyote_gourd', name: 'Peyote Gourd', layout: gourdLayout('columns') },
  ],
  brick: [
    { key: 'brick_1drop', name: 'Brick 1D', layout: null },
    { key: 'brick_2drop', name: 'Brick 2D', layout: brickDropLayout(2) },
    { key: 'brick_gourd', name: 'Brick Gourd', layout: gourdLayout('rows') },
    { key: 'brick_3on4', name: '3-B/4-L', layout: brick3on4Layout },
  ],
  herringbone: [
    { key: 'herringbone_v', name: 'V shape', layout: herringboneLayout },
    { key: 'herringbone_rv', name: 'Reverse V', layout: { ...herringboneLayout, herringboneReversed: true } },
  ],
}

/** The variant of the open design. */
export function openStitchVariant(): StitchVariant | undefined {
  const { style, layout } = currentStitch()
  const isReversed = (candidate: StaggerLayout | null) => candidate?.herringboneReversed ?? false
  return stitchVariants[style]?.find(
    (variant) =>
      layoutForStitchStyle(variant.layout, style) === layoutForStitchStyle(layout, style) &&
      isReversed(variant.layout) === isReversed(layout),
  )
}

interface BraceletChanges {
  readonly style: StitchStyle
  readonly variant?: StitchVariant
  readonly size?: GridSize
}

/**
 * Converts the open design to another stitch, variant or size as one undo step. All beads that still fit are kept. Does
 * nothing for the style `triangle`: the user has to choose another stitch first. If the editor does not allow the new
 * size, the other changes are still made.
 */
export function convertBracelet({
  style,
  variant,
  size = openGridSize(),
}: BraceletChanges): 'done' | 'needsStitch' | 'wrongSize' {
  if (style === 'triangle') return 'needsStitch'
  const changesStitch = style !== currentStitch().style || (variant && variant !== openStitchVariant())
  const stitch = changesStitch ? stitchOf(style, variant?.layout ?? null) : undefined
  const isSquare =
    style === 'warpedSquare' && (changesStitch || !isStarVariant(effectiveStaggerLayout().variant))
  const sideRows = isSquare ? squareSideRows(size.columns) : null
  const { rows, columns } = sideRows ? warpedSquareDimensions(sideRows) : size

  const open = openGridSize()
  const isOpenSize = rows === open.rows && columns === open.columns
  const isAllowed = isSquare || isOpenSize || isWithinLimits(rows, columns)
  runEdit('convert', (grid) => (isAllowed ? resizedGrid(grid, rows, columns) : grid), {
    stitch,
    ...(isSquare && { warpedSquareSideRowCount: sideRows }),
  })
  return isAllowed ? 'done' : 'wrongSize'
}

/** The side rows of the smallest warped square whose sides have at least this many columns. */
function squareSideRows(columns: number): number {
  let sideRows = 3
  while (sideRows < 35 && warpedSquareDimensions(sideRows).columns < columns) sideRows++
  return sideRows
}

export type EarringForm = 'triangle' | 'leafEarring' | 'russianLeafEarring' | 'fringeEarring'

/** The earring form of the open design, or null. */
export function detectedEarringTemplate(): EarringForm | null {
  const { style } = currentStitch()
  const { variant } = effectiveStaggerLayout()
  if (style === 'triangle') return 'triangle'
  if (style === 'peyote' && variant === 'leafEarring') return variant
  const isBrickEarring = variant === 'russianLeafEarring' || variant === 'fringeEarring'
  return style === 'brick' && isBrickEarring ? variant : null
}

/** The limits of the one number that describes each form, and its conversion, which returns whether it worked. */
const conversions: Record<
  EarringForm,
  { readonly min: number; readonly max: number; readonly convert: Conversion }
> = {
  triangle: {
    min: 3,
    max: 20,
    convert: (sideRows, confirmNewDesign) =>
      currentStitch().style === 'triangle'
        ? resizeTriangleGrid(sideRows)
        : beginEarring('triangle_earring', sideRows, 0, confirmNewDesign),
  },
  leafEarring: {
    min: 3,
    max: 8,
    convert: (width, confirmNewDesign) => {
      const { rows, columns } = openGridSize()
      const { length } = leafEarringSize(rows, columns)
      return detectedEarringTemplate() === 'leafEarring'
        ? reshape(leafEarringTemplate(width, length), stitchOf('peyote', leafEarringLayout))
        : beginEarring('leaf_earring', width, length, confirmNewDesign)
    },
  },
  russianLeafEarring: {
    min: 11,
    max: 30,
    convert: (columns, confirmNewDesign) =>
      detectedEarringTemplate() === 'russianLeafEarring'
        ? reshape(russianLeafEarringTemplate(columns, 11), stitchOf('brick', russianLeafLayout))
        : beginEarring('russian_leaf_earring', columns, 11, confirmNewDesign),
  },
  fringeEarring: { min: 1, max: 100, convert: addFringe },
}

type Conversion = (size: number, confirmNewDesign: () => Promise<boolean>) => boolean | Promise<boolean>

/**
 * Converts the open design to an earring. This starts a new design, unless the open one already has this form or only
 * gets a fringe. `confirmNewGrid` is called first when the open design has coloured beads or unsaved work. Returns the
 * size of the earring, limited to what the form allows, or null when nothing was converted.
 */
export async function applyEarringTemplate(
  form: EarringForm,
  wantedSize: number,
  confirmNewGrid: () => Promise<boolean>,
): Promise<number | null> {
  const { min, max, convert } = conversions[form]
  const size = clamp(wantedSize, min, max)
  const hasColours = usedGridColours(openGrid()).some((colour) => colour !== opaqueWhite)
  const confirmNewDesign = async () => !(hasColours || hasUnsavedWork()) || confirmNewGrid()
  return (await convert(size, confirmNewDesign)) ? size : null
}

/** Resizes every side and keeps its first beads. */
function resizeTriangleGrid(sideRows: number): boolean {
  const { rows, columns } = triangleDimensions(sideRows)
  runEdit('resize', (grid) => resizedGrid(grid, rows, columns, drawColorProvider.getState()), {
    triangleSideRowCount: sideRows,
  })
  return true
}

function reshape(shape: GridTemplate, stitch: Stitch): boolean {
  runEdit('convert', (grid) => applyGridTemplate(grid, shape), { stitch })
  return true
}

async function beginEarring(
  templateId: string,
  paramA: number,
  paramB: number,
  confirmNewDesign: () => Promise<boolean>,
): Promise<boolean> {
  if (!(await confirmNewDesign())) return false
  const template = stitchTemplateCatalog.find(({ id }) => id === templateId)!
  const choice = selectTemplate(template, designBeadSizeFromEntry(defaultBeadSizeEntry()))
  await createDesignFromLayout({ ...choice, paramA, paramB })
  return true
}

/**
 * Adds strands below the existing rows. If there is no space for them, the design is still converted to brick stitch.
 */
function addFringe(length: number): boolean {
  const { rows, columns } = openGridSize()
  const layout = effectiveStaggerLayout()
  const isBrick = firstAxis(layout) === 'rows'
  const drops = isBrick ? Math.max(1, layout.segments[0].pattern.groupSize) : 1
  const startsShifted = isBrick && phaseAt(layout, 0, 0, rows, columns) === 'pos'
  const hasFringe = runEdit('convert', (grid) => resizedGrid(grid, rows + length, columns), {
    stitch: stitchOf('brick', fringeLayout(drops, rows, startsShifted)),
  })
  if (!hasFringe) runEdit('convert', (grid) => grid, { stitch: { ...currentStitch(), style: 'brick' } })
  return hasFringe
}
