import { clamp } from '../../basics/rounding'
import { designDimensions } from '../design-dimensions'
import type { NewDesignChoice } from './new-design-choice'

const twoDropTemplates = ['peyote_2drop', 'brick_2drop']
const freeDropTemplates = ['peyote_1drop', 'brick_1drop', 'fringe_earring']

export const mostDrops = 5

/** Some stitches can take several beads at a time. */
export function hasFreeDropCount(templateId: string): boolean {
  return freeDropTemplates.includes(templateId)
}

/** How many rows or columns of a template move together. */
export function effectiveDropCount(templateId: string, chosen: number): number {
  if (twoDropTemplates.includes(templateId)) return 2
  return hasFreeDropCount(templateId) ? clamp(chosen, 1, mostDrops) : 1
}

/** How many groups of so many lines fit. */
export function maxGroups(mostLines: number, drops: number): number {
  return Math.max(1, Math.floor(mostLines / Math.max(1, drops)))
}

/** The lines that a wanted number of groups makes, within the template's bounds. */
export function snapToGroups(drops: number, groups: number, mostLines: number, leastLines: number): number {
  const most = maxGroups(mostLines, drops)
  return drops * clamp(groups, clamp(Math.ceil(leastLines / drops), 1, most), most)
}

/** A number that the user turns for a new design. */
export interface NumberInput {
  readonly field: 'rows' | 'columns' | 'paramA' | 'paramB'
  /** The key of its name, or a word that is the same in every language. */
  readonly name: string
  readonly min: number
  readonly max: number
  readonly step: number
  /** The rows or columns that each unit stands for. */
  readonly drops: number
}

type OwnNumber = readonly [name: string, field: 'paramA' | 'paramB']

/** Shaped pieces have numbers of their own in place of rows and columns. */
const ownNumbers: Readonly<Record<string, readonly OwnNumber[]>> = {
  triangle_earring: [['num_of_rows', 'paramA']],
  warped_square: [['num_of_rows', 'paramA']],
  warped_square_star: [['num_of_rows', 'paramA']],
  leaf_earring: [
    ['leaf_width', 'paramA'],
    ['leaf_length', 'paramB'],
  ],
  russian_leaf_earring: [
    ['columns', 'paramA'],
    ['width', 'paramB'],
  ],
}

export function numberInputs({ template, dropCount }: NewDesignChoice): readonly NumberInput[] {
  const own = ownNumbers[template.id]
  if (own) {
    return own.map(([name, field]) => ({
      field,
      name: `new_grid_dialog.${name}`,
      min: template[`${field}Min`] ?? 1,
      max: template[`${field}Max`] ?? 1,
      step: 1,
      drops: 1,
    }))
  }
  const drops = effectiveDropCount(template.id, dropCount)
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

/** Whether the piece is a rectangle, or a kite in one, whose sides can be given as lengths too. */
export function canBeMeasured({ template }: NewDesignChoice): boolean {
  return !(template.id in ownNumbers) && template.fringeLength === undefined
}

export type LengthUnit = 'cm' | 'inches'

export const millimetresIn: Readonly<Record<LengthUnit, number>> = { cm: 10, inches: 25.4 }

/** The unit that a profile names. */
export function normalizeUnit(text: string): LengthUnit {
  return ['in', 'inch', 'inches', 'ft/in'].includes(text.toLowerCase()) ? 'inches' : 'cm'
}

/** What one unit of a number adds to the piece, in millimetres. */
export function millimetresEach({ template, beadSize }: NewDesignChoice, input: NumberInput): number {
  const oneBead = designDimensions({
    rows: 1,
    columns: 1,
    style: template.stitchStyle,
    variant: template.layout?.variant ?? 'standard',
    beadSize,
  })
  return input.drops * (input.field === 'rows' ? oneBead.heightMm : oneBead.widthMm)
}
