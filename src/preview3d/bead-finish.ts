import type { Argb } from '../basics/argb'
import { perObject } from '../basics/per-object'
import type { BeadColorData } from '../colour/bead-colour'
import { delicaColorList } from '../colour/colour-database'

/** How a bead reflects light. "Gloss" is plain polished glass. */
export const glassFinishes = [
  'Gloss',
  'Matte',
  'Metallic',
  'Silver-Lined',
  'Transparent',
  'Silk',
  'Iris',
  'AB',
] as const
export type GlassFinish = (typeof glassFinishes)[number]

const knownFinishes = new Map<Argb, GlassFinish>([
  [0xff293015, 'Metallic'],
  [0xff0063d3, 'Iris'],
  [0xffbd7bff, 'Silk'],
  [0xff9c6b54, 'Metallic'],
])

/** Manufacturers include the finish in the name of a bead. The first entry with a matching word decides. */
const finishWords: readonly (readonly [GlassFinish, readonly string[]])[] = [
  ['Matte', ['matte']],
  ['Metallic', ['metallic', 'plated', 'marion']],
  ['Silver-Lined', ['silver lined', 'silver-lined']],
  ['Transparent', ['transparent', 'crystal', 'clear', 'trans']],
  ['Silk', ['satin', 'silk']],
  ['AB', ['iris', 'rainbow', 'luster']],
]

export function finishOfName(name: string): GlassFinish {
  const text = name.toLowerCase()
  const found = finishWords.find(([, group]) => group.some((word) => text.includes(word)))
  return found?.[0] ?? (/\bab\b/.test(text) ? 'AB' : 'Gloss')
}

const finishesOf = perObject((delicas: readonly BeadColorData[]) => {
  const finishes = new Map<Argb, GlassFinish>()
  for (const { colour, name } of delicas) if (!finishes.has(colour)) finishes.set(colour, finishOfName(name))
  return finishes
})

/** The finish of the Delica bead with this colour. Other colours are "Gloss". */
export function glassFinishOf(colour: Argb): GlassFinish {
  return knownFinishes.get(colour) ?? finishesOf(delicaColorList()).get(colour) ?? 'Gloss'
}
