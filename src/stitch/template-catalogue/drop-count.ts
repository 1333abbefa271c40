import { clamp } from '../../basics/rounding'
import type { StitchTemplate } from './stitch-template'

export const mostDrops = 5

/** The number of rows or columns that move together in this template. */
export function effectiveDropCount({ drops }: StitchTemplate, chosen: number): number {
  return drops === 'free' ? clamp(chosen, 1, mostDrops) : drops
}

/** The number of groups that fit into this many lines. */
export function maxGroups(mostLines: number, drops: number): number {
  return Math.max(1, Math.floor(mostLines / Math.max(1, drops)))
}

/** The number of lines for the wanted number of groups, within the template's limits. */
export function snapToGroups(drops: number, groups: number, mostLines: number, leastLines: number): number {
  const most = maxGroups(mostLines, drops)
  return drops * clamp(groups, clamp(Math.ceil(leastLines / drops), 1, most), most)
}
