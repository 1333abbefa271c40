import type { Argb } from '../basics/argb'
import { comparable } from '../basics/typed-text'

export type ColorFamily =
  | 'white'
  | 'black'
  | 'blue'
  | 'green'
  | 'red'
  | 'pink'
  | 'orange'
  | 'gold'
  | 'silver'
  | 'yellow'
  | 'purple'
  | 'brown'

export type FinishFilter = 'matte' | 'silverLine' | 'opaque' | 'metallic'

interface NameFilter {
  /** A bead belongs to the family when its name contains one of these words. */
  readonly words: readonly string[]
}

/** In the order of their buttons, each with the colour of its button. */
export const colorFamilies: Readonly<Record<ColorFamily, NameFilter & { readonly colour: Argb }>> = {
  white: { colour: 0xffffffff, words: ['white', 'wht'] },
  black: { colour: 0xff000000, words: ['black', 'blk'] },
  blue: { colour: 0xff2196f3, words: ['blue', 'blu'] },
  green: { colour: 0xff4caf50, words: ['green', 'grn'] },
  red: { colour: 0xfff44336, words: ['red'] },
  pink: { colour: 0xffff578f, words: ['pink', 'rose'] },
  orange: { colour: 0xffff9800, words: ['orange', 'org'] },
  gold: { colour: 0xffd4b100, words: ['gold', 'gld'] },
  silver: { colour: 0xffc0c0c0, words: ['silver', 'slv'] },
  yellow: { colour: 0xffffeb3b, words: ['yellow', 'ylw'] },
  purple: { colour: 0xff8a01a2, words: ['purple', 'violet'] },
  brown: { colour: 0xff795548, words: ['brown', 'brn', 'tan'] },
}

export const finishFilters: Readonly<Record<FinishFilter, NameFilter & { readonly label: string }>> = {
  matte: { label: 'Matte', words: ['matte', 'mat'] },
  silverLine: { label: 'Silver-Line', words: ['silver', 'sl'] },
  opaque: { label: 'Opaque', words: ['opaque'] },
  metallic: { label: 'Metallic', words: ['metallic', 'metal'] },
}

export interface BeadFilter {
  readonly text: string
  /** A bead must match at least one. */
  readonly families: ReadonlySet<ColorFamily>
  /** A bead must match all of them. */
  readonly finishes: ReadonlySet<FinishFilter>
}

/** Filters beads by a search for name or code, by colour family and by finish. */
export function filterBeads<Bead extends { readonly name: string; readonly code: string }>(
  beads: readonly Bead[],
  { text, families, finishes }: BeadFilter,
): readonly Bead[] {
  const matchesText = beadSearch(text)
  return beads.filter((bead) => {
    const name = bead.name.toLowerCase()
    return (
      matchesText(bead) &&
      (families.size === 0 || [...families].some((family) => isOfFamily(name, family))) &&
      [...finishes].every((finish) => containsWord(name, finishFilters[finish]))
    )
  })
}

/** Blanks, hyphens and zeros before a number are ignored: "DB-10" finds DB0010. */
const plain = (text: string) => comparable(text).replace(/[\s\-_]+/g, '')
const withoutZeros = (code: string) => code.replace(/^(\D*)0+(?=\d)/, '$1')

/** Matches a code as people write it, or all the words of a name in any order. */
function beadSearch(text: string): (bead: { readonly name: string; readonly code: string }) => boolean {
  const query = plain(text)
  const queryWithoutZeros = withoutZeros(query)
  const words = text.split(/\s+/).map(plain)
  return ({ name, code }) => {
    const plainCode = plain(code)
    if (plainCode.includes(query) || withoutZeros(plainCode) === queryWithoutZeros) return true
    const plainName = plain(name)
    return words.every((word) => plainName.includes(word) || plainCode.includes(word))
  }
}

export function isOfFamily(name: string, family: ColorFamily): boolean {
  return containsWord(name.toLowerCase(), colorFamilies[family])
}

const containsWord = (name: string, { words }: NameFilter) => words.some((word) => name.includes(word))
