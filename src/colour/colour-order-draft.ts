import { type Argb, relativeLuminance } from '../basics/argb'
import type { ColorCounts } from './used-colours'

export type ColourSort = 'code' | 'count' | 'brightness'

/** The colour order while the user edits it. */
interface ColourOrderDraft {
  readonly colours: readonly Argb[]
  readonly changed: boolean
  readonly sort: { readonly by: ColourSort; readonly ascending: boolean } | null
}

export function startColourOrder(colours: readonly Argb[]): ColourOrderDraft {
  return { colours, changed: false, sort: null }
}

/** Sorts the colours, or reverses them when they are already sorted this way. */
export function sortColourOrder(
  draft: ColourOrderDraft,
  by: ColourSort,
  counts: ColorCounts,
): ColourOrderDraft {
  const ascending = draft.sort?.by === by ? !draft.sort.ascending : by !== 'count'
  const rankOf = {
    code: (colour: Argb) => colour,
    count: (colour: Argb) => counts.get(colour) ?? 0,
    brightness: relativeLuminance,
  }[by]
  const direction = ascending ? 1 : -1
  const colours = draft.colours.toSorted((one, other) => direction * (rankOf(one) - rankOf(other)))
  return { colours, changed: true, sort: { by, ascending } }
}

/** Moves the colour at index `from` before the one at index `before`. The length of the list moves it to the end. */
export function moveInColourOrder(draft: ColourOrderDraft, from: number, before: number): ColourOrderDraft {
  const colours = draft.colours.toSpliced(from, 1)
  colours.splice(from < before ? before - 1 : before, 0, draft.colours[from])
  return { colours, changed: true, sort: null }
}

/** The letter for an index: A to Z, AA to AZ, BA ... */
export function letterOfIndex(index: number): string {
  const capital = (value: number) => String.fromCharCode(64 + value)
  return index < 26 ? capital(index + 1) : capital(Math.floor(index / 26)) + capital((index % 26) + 1)
}
