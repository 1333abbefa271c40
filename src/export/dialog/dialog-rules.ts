import type { PrintedPattern } from '../pages/pattern-page'
import type { PatternDocumentSettings, StarView } from '../settings/document-settings'
import { starViews } from '../settings/document-settings'

export type StarViewNames = Readonly<Record<StarView, string>>

/** What the views of a star are called: "{number}" in the pattern stands for the square. */
export function starViewNames(front: string, back: string, square: string, squares: number): StarViewNames {
  const nameOf = (view: StarView) => {
    if (view === 'front') return front
    if (view === 'back') return back
    const number = view === 'allWarpedSquares' ? `1-${squares}` : view.slice('warpedSquare'.length)
    return square.replace('{number}', number)
  }
  return Object.fromEntries(starViews.map((view) => [view, nameOf(view)])) as StarViewNames
}

/** Never none at all: then the front. */
export function toggledView(chosen: readonly StarView[], view: StarView): readonly StarView[] {
  const next = chosen.includes(view) ? chosen.filter((other) => other !== view) : [...chosen, view]
  return next.length > 0 ? next : ['front']
}

/** What the maker writes. It stands apart from the choices, so that no letter draws the pattern anew. */
export type MakersWords = Pick<
  PatternDocumentSettings,
  'notes' | 'shopName' | 'creatorName' | 'contactInfo' | 'logoImage'
>

export const makersWords = ({
  notes,
  shopName,
  creatorName,
  contactInfo,
  logoImage,
}: PatternDocumentSettings): MakersWords => ({ notes, shopName, creatorName, contactInfo, logoImage })

export type ChangeSettings = (changes: Partial<PatternDocumentSettings>) => void

/** What the dialog must know of the open design. */
export interface DocumentQuestion extends Pick<PrintedPattern, 'piece' | 'materials' | 'letters'> {
  readonly designName: string
  readonly quarterTurns: number
  readonly preview3d: Uint8Array<ArrayBuffer> | null
  readonly beadImagesAvailable: boolean
  readonly viewNames: StarViewNames
}
