import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { firstCharacters } from '../basics/characters'
import { upperHex } from '../basics/colour-text'
import { type BeadColorData, type DesignBead, readableCode } from './bead-colour'
import { exactBeadColor } from './colour-database'

/** A bead for a colour that no catalogue lists, named by its hex digits. */
export function unlistedBead(colour: Argb, brand = 'Custom'): BeadColorData {
  const digits = upperHex(colour)
  return { colour, code: digits, name: `Color ${digits}`, brand, finish: 'Custom' }
}

/** "Miyuki DB0001 - Gunmetal" */
export function beadLabel(colour: Argb, inDesign?: DesignBead): string {
  if (isEmptyBeadColor(colour)) return 'Eraser (Empty cell)'
  const known = exactBeadColor(colour)
  if (!known && (inDesign?.code || inDesign?.name)) {
    return `${inDesign.brand ?? ''} ${readableCode(inDesign.code ?? '')} - ${inDesign.name ?? 'Unknown'}`.trim()
  }
  const { brand, code, name } = known ?? unlistedBead(colour)
  return `${`${brand} ${readableCode(code)}`.trim()} - ${name}`
}

export interface CodeBadge {
  /** The letters that a maker puts before the number. */
  readonly prefix: string | null
  readonly text: string
}

/** The code of a bead, shortened to fit on a chip. A bead without a code shows the beginning of its name. */
export function beadCodeBadge(colour: Argb, inDesign?: DesignBead): CodeBadge {
  const bead = exactBeadColor(colour)
  const code = readableCode((bead?.code ?? inDesign?.code ?? unlistedBead(colour).code).trim())
  const [, letters, rest] = /^([A-Za-z]+)[\s\-_]*(.*)$/.exec(code) ?? []
  const text = rest?.trim() || code || (bead?.name ?? inDesign?.name ?? '')
  return {
    prefix: rest?.trim() ? letters.toUpperCase() : null,
    text: text.length > 5 ? `${firstCharacters(text, 4)}…` : text,
  }
}
