import { clamp } from '../../basics/rounding'
import type { StitchTemplate } from './stitch-template'

export const mostDrops = 5

/** How many rows or columns of a template move together. */
export function effectiveDropCount({ drops }: StitchTemplate, chosen: number): number {
  return drops === 'free' ? clamp(chosen, 1, mostDrops) : drops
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
