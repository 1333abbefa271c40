import { clamp } from '../../model/rounding'

const twoDropTemplates = ['peyote_2drop', 'brick_2drop']
const freeDropTemplates = ['peyote_1drop', 'brick_1drop', 'fringe_earring']

/** How many rows or columns of a template move together. Only some templates leave it to the user. */
export function effectiveDropCount(templateId: string, chosen: number): number {
  if (twoDropTemplates.includes(templateId)) return 2
  return freeDropTemplates.includes(templateId) ? clamp(chosen, 1, 5) : 1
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
