/*
 * Tallies a design's beads per code and brand, and reports each tally to the colour analytics
 * after a save. countedBeads yields one entry per colour, from the compact pattern if there is one
 * and otherwise from the grid; beadBreakdown then normalizes codes, fills in brands and merges
 * entries.
 */
import { trimmedOrNone } from '../../basics/record-readers'
import { normalizeBeadCode } from '../../colour/bead-colour'
import { catalogueBeadByCode, exactBeadColor } from '../../colour/colour-database'
import { colorCounts } from '../../colour/used-colours'
import { gridAsColors, readCompactPattern } from '../../model/compact-pattern'
import type { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { logColorCodeActivity } from '../../services/colour-analytics'

interface BeadUsage {
  readonly code: string
  readonly brand: string
  readonly count: number
}

/** Counts the beads of a design by code and brand. Skips colours that are no real bead. */
export function beadBreakdown(design: DesignDocument): BeadUsage[] {
  const usages = new Map<string, BeadUsage>()
  for (const { code: found, brand: named, count } of countedBeads(design)) {
    const code = normalizeBeadCode(found)
    if (!code || count === 0) continue
    // A brand that the design names wins over the catalogue's.
    const brand = trimmedOrNone(named) ?? catalogueBeadByCode(code)?.brand ?? 'Unknown'
    const key = `${code}|${brand}`
    // Several colours can share a code and brand: counts of 2 and 3 become one usage of 5.
    usages.set(key, { code, brand, count: count + (usages.get(key)?.count ?? 0) })
  }
  return [...usages.values()]
}

function countedBeads(design: DesignDocument) {
  const pattern = readCompactPattern(design)
  if (!pattern) {
    const counts = colorCounts(gridAsColors(design))
    return Array.from(counts, ([colour, count]) => ({ ...exactBeadColor(colour), count }))
  }
  // counts[i] belongs to palette[i]. It starts at zero, so an unused palette entry is later
  // skipped.
  const counts = new Uint32Array(pattern.palette.length)
  for (const index of pattern.indices) counts[index] += 1
  return pattern.palette.map((entry, index) => ({ ...entry, count: counts[index] }))
}

/** Logs which beads a saved design uses. */
export function logDesignSaveAnalytics(isCopy: boolean, design: DesignDocument): void {
  const activity = isCopy ? 'save_copy' : 'pattern_save'
  const { stitchStyle } = design
  const patternId = layoutOfDesign(design).id
  for (const { code, brand, count } of beadBreakdown(design)) {
    const details = { colorCode: code, quantity: count, stitchStyle, patternId }
    // Not awaited, so a save does not wait for the analytics.
    void logColorCodeActivity(activity, brand, 'design_save', details)
  }
}
