import { blueOf, greenOf, redOf } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { closestBeadColor } from '../colour/nearest-bead'
import { usedGridColours } from '../colour/used-colours'

export interface AiImageBeadInfo {
  readonly name: string
  /** "#1a1a1a" */
  readonly colour: string
}

/** The bead colours of a design, in reading order. */
export function beadsForAi(grid: Grid): readonly AiImageBeadInfo[] {
  return usedGridColours(grid).map((colour) => ({
    name: closestBeadColor(colour).name,
    colour: `#${[redOf, greenOf, blueOf].map((part) => part(colour).toString(16).padStart(2, '0')).join('')}`,
  }))
}

/** Puts the list of beads before the user's text, or after the first two lines of a longer text. */
export function composeFinalPrompt(typed: string, beads: readonly AiImageBeadInfo[]): string {
  const prompt = typed.trim()
  if (beads.length === 0) return prompt
  const specification = buildBeadSpecification(beads)
  const lines = prompt.split('\n')
  if (lines.length <= 2) return `${specification}\n\n${prompt}`
  return [...lines.slice(0, 2), specification, ...lines.slice(2)].join('\n')
}

/** Lists each combination of name and colour only once. */
function buildBeadSpecification(beads: readonly AiImageBeadInfo[]): string {
  const names = new Set(beads.map(({ name, colour }) => `${name} (${colour})`))
  const lines = [...names].map(
    (name) => `- ${name.replace(/^(.+?)\s+\((.+?)\).*$/, '$1, base color ($2)')}\n`,
  )
  return `**Miyuki Delica Bead Specifications:**\n${lines.join('')}`
}
