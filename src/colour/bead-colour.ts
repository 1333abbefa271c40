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

const placeholderCodes = ['', 'N/A', 'UNKNOWN', 'CUSTOM']

/** The code in capitals, or null when it is missing or a placeholder. */
export function normalizeBeadCode(code: string | null | undefined): string | null {
  const text = (code ?? '').trim().toUpperCase()
  return placeholderCodes.includes(text) ? null : text
}

/** The codes that the application generates for beads without a maker's code. They mean nothing to users. */
const generatedCode = /^(?:CUSTOM|INV)-[\d_]+$/

/** The code to show, or "" for a generated one. */
export const readableCode = (code: string) => (generatedCode.test(code) ? '' : code)

/** The code of a bead, or its name if it has none. */
export const shortBeadName = ({ code, name }: Pick<BeadColorData, 'code' | 'name'>) =>
  readableCode(code) || name
