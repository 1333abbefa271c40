import type { Argb } from '../basics/argb'

export type BeadFinish =
  'Matte' | 'Metallic' | 'Ceylon' | 'Lined' | 'Galvanized' | 'Plated' | 'AB' | 'Opaque' | 'Custom' | 'Rainbow'

/** A bead that can be bought, or that the user mixed. */
export interface BeadColorData {
  readonly colour: Argb
  readonly code: string
  readonly name: string
  readonly brand: string
  readonly finish: BeadFinish
}

/** A row of a brand's catalogue. */
export interface CatalogColor {
  readonly colour: Argb
  readonly code: string
  readonly name: string
}

/** What a stored design says about the bead behind a colour. */
export interface DesignBead {
  readonly code?: string | null
  readonly name?: string | null
  readonly brand?: string | null
}

/** The fields of a stock entry that colours need. */
export interface StockBead {
  readonly id: string
  readonly code?: string | null
  readonly name: string
  readonly brand: string
  readonly colorValue: Argb
  readonly size: string
  readonly totalBeadCount: number
}

const finishWords: readonly (readonly [string, BeadFinish])[] = [
  ['matte', 'Matte'],
  ['metallic', 'Metallic'],
  ['ceylon', 'Ceylon'],
  ['pearl', 'Ceylon'],
  ['lined', 'Lined'],
  ['galvanized', 'Galvanized'],
  ['plated', 'Plated'],
  ['alabaster', 'Opaque'],
  ['ab', 'AB'],
]

/** Makers put the finish into the name: the first word of the table that the name contains decides. */
export function finishFromName(name: string): BeadFinish {
  const words = name.toLowerCase()
  return finishWords.find(([word]) => words.includes(word))?.[1] ?? 'Opaque'
}

const standInCodes = ['', 'N/A', 'UNKNOWN', 'CUSTOM']

/** The code in capitals, or null when it is missing or a placeholder. */
export function normalizeBeadCode(code: string | null | undefined): string | null {
  const text = (code ?? '').trim().toUpperCase()
  return standInCodes.includes(text) ? null : text
}

/** Beads that no maker numbered are filed under a code of their own, which means nothing to people. */
const filedUnder = /^(?:CUSTOM|INV)-[\d_]+$/

/** The code to be read, or an empty text where the bead goes by its name. */
export const readableCode = (code: string) => (filedUnder.test(code) ? '' : code)

/** What a bead is called where there is room for one word. */
export const shortBeadName = ({ code, name }: Pick<BeadColorData, 'code' | 'name'>) =>
  readableCode(code) || name
