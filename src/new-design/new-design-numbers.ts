import { filledGrid } from '../basics/grid'
import { designDimensions } from '../stitch/design-dimensions'
import { pieceOf } from '../stitch/piece'
import { effectiveDropCount, maxGroups } from '../stitch/template-catalogue/drop-count'
import type { NewDesignChoice } from '../stitch/template-catalogue/stitch-template'

/** A number that the user sets for a new design. */
export interface NumberInput {
  readonly field: 'rows' | 'columns' | 'paramA' | 'paramB'
  /** The translation key of its name, or a word that is the same in every language. */
  readonly name: string
  readonly min: number
  readonly max: number
  readonly step: number
  /** The number of rows or columns that are counted as one. */
  readonly drops: number
}

export function numberInputs({ template, dropCount }: NewDesignChoice): readonly NumberInput[] {
  if (template.ownNumbers.length > 0) {
    return template.ownNumbers.map(([name, field]) => ({
      field,
      name: `new_grid_dialog.${name}`,
      min: template[`${field}Min`] ?? 1,
      max: template[`${field}Max`] ?? 1,
      step: 1,
      drops: 1,
    }))
  }
  const drops = effectiveDropCount(template, dropCount)
  const [rowDrops, columnDrops] = template.stitchStyle === 'brick' ? [drops, 1] : [1, drops]
  const hasFringe = template.fringeLength !== undefined
  const rows: NumberInput = {
    field: 'rows',
    name: `new_grid_dialog.${hasFringe ? 'brick_rows' : 'rows'}`,
    min: template.minRows,
    max: maxGroups(template.maxRows, rowDrops),
    step: template.rowStep,
    drops: rowDrops,
  }
  const columns: NumberInput = {
    field: 'columns',
    name: 'new_grid_dialog.columns',
    min: template.minColumns,
    max: maxGroups(template.maxColumns, columnDrops),
    step: template.columnStep,
    drops: columnDrops,
  }
  const fringe: NumberInput = { field: 'paramA', name: 'Fringe', min: 1, max: 100, step: 1, drops: 1 }
  return hasFringe ? [rows, columns, fringe] : [rows, columns]
}

/** Whether the user can also enter the size as lengths. Only rows and columns may define the piece. */
export function canUseLengths({ template }: NewDesignChoice): boolean {
  return template.ownNumbers.length === 0 && template.fringeLength === undefined
}

export type LengthUnit = 'cm' | 'inches'

export const millimetresIn: Readonly<Record<LengthUnit, number>> = { cm: 10, inches: 25.4 }

/** The unit for a value from the user's profile. */
export function normalizeUnit(text: string): LengthUnit {
  return ['in', 'inch', 'inches', 'ft/in'].includes(text.toLowerCase()) ? 'inches' : 'cm'
}

/** The length in millimetres that one more row, column or group adds to the piece. */
export function millimetresPerCount({ template, beadSize }: NewDesignChoice, input: NumberInput): number {
  const oneBead = designDimensions(
    pieceOf(filledGrid(1, 1), { style: template.stitchStyle, layout: template.layout, beadSize }),
  )
  return input.drops * (input.field === 'rows' ? oneBead.heightMm : oneBead.widthMm)
}
