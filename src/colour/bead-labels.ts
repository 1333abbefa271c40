import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { upperHex } from '../basics/colour-text'
import type { BeadColorData, DesignBead } from './bead-colour'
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
    return `${inDesign.brand ?? ''} ${inDesign.code ?? ''} - ${inDesign.name ?? 'Unknown'}`.trim()
  }
  const { brand, code, name } = known ?? unlistedBead(colour)
  return `${brand} ${code} - ${name}`
}

export interface CodeBadge {
  /** The letters that a maker puts before the number. */
  readonly prefix: string | null
  readonly text: string
}

/** The code of a bead, in a form that fits on a chip. */
export function beadCodeBadge(colour: Argb, inDesign?: DesignBead): CodeBadge {
  const code = (exactBeadColor(colour)?.code ?? inDesign?.code ?? unlistedBead(colour).code).trim()
  const [, letters, rest] = /^([A-Za-z]+)[\s\-_]*(.*)$/.exec(code) ?? []
  const text = rest?.trim() || code
  return {
    prefix: rest?.trim() ? letters.toUpperCase() : null,
    text: text.length > 5 ? `${text.slice(0, 4)}…` : text,
  }
}
