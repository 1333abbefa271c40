import { clamp } from '../../basics/rounding'
import type { StitchTemplate } from './stitch-template'

export const maxDrops = 5

/** The number of rows or columns that move together in this template. */
export function effectiveDropCount({ drops }: StitchTemplate, chosen: number): number {
  return drops === 'free' ? clamp(chosen, 1, maxDrops) : drops
}

/** The number of groups that fit into this many lines. */
export function maxGroups(maxLines: number, drops: number): number {
  return Math.max(1, Math.floor(maxLines / Math.max(1, drops)))
}

/** The number of lines for the wanted number of groups, within the template's limits. */
export function snapToGroups(drops: number, groups: number, maxLines: number, minLines: number): number {
  const maxGroupCount = maxGroups(maxLines, drops)
  return drops * clamp(groups, clamp(Math.ceil(minLines / drops), 1, maxGroupCount), maxGroupCount)
}
