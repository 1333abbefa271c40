import type { PrintedPattern } from '../pages/pattern-page'
import type { PatternDocumentSettings, StarView } from '../settings/document-settings'
import { starViews } from '../settings/document-settings'

export type StarViewNames = Readonly<Record<StarView, string>>

/** The names of a star's views. `square` is a template: "{number}" stands for the number of the square. */
export function starViewNames(
  front: string,
  back: string,
  square: string,
  squareCount: number,
): StarViewNames {
  const nameOf = (view: StarView) => {
    if (view === 'front') return front
    if (view === 'back') return back
    const number = view === 'allWarpedSquares' ? `1-${squareCount}` : view.slice('warpedSquare'.length)
    return square.replace('{number}', number)
  }
  return Object.fromEntries(starViews.map((view) => [view, nameOf(view)])) as StarViewNames
}

/** Adds or removes a view. Falls back to the front when none is left. */
export function toggledView(chosen: readonly StarView[], view: StarView): readonly StarView[] {
  const next = chosen.includes(view) ? chosen.filter((other) => other !== view) : [...chosen, view]
  return next.length > 0 ? next : ['front']
}

/**
 * What the maker types, and the logo. Stored apart from the other settings, so that typing does not redraw the pattern.
 */
export type MakerDetails = Pick<
  PatternDocumentSettings,
  'notes' | 'shopName' | 'creatorName' | 'contactInfo' | 'logoImage'
>

export const makerDetailsOf = ({
  notes,
  shopName,
  creatorName,
  contactInfo,
  logoImage,
}: PatternDocumentSettings): MakerDetails => ({ notes, shopName, creatorName, contactInfo, logoImage })

export type ChangeSettings = (changes: Partial<PatternDocumentSettings>) => void

/** What the dialog needs to know about the open design. */
export interface DocumentDialogInput extends Pick<PrintedPattern, 'piece' | 'materials' | 'letters'> {
  readonly designName: string
  readonly quarterTurns: number
  readonly preview3d: Uint8Array<ArrayBuffer> | null
  readonly beadImagesAvailable: boolean
  readonly viewNames: StarViewNames
}
