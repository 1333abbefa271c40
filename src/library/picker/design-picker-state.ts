import { useEffect, useState } from 'react'
import { comparable } from '../../basics/typed-text'
import { storeBox } from '../../platform/storage/boxes'
import type { StitchStyle } from '../../stitch/stitch-style'
import { type DesignSummary, getPersonalDesigns } from '../design-repository'
import type { DesignFoldersState } from '../folders/design-folders'
import { folderIdOf } from '../folders/folder-listing'

export type DesignPickerTab = 'all' | 'folders' | 'shared' | 'purchased'

export interface DesignFilter {
  readonly tab: DesignPickerTab
  /** As it was typed, blanks and all. */
  readonly searchText: string
  readonly stitchFilter: StitchStyle | null
  /** The open folder, or null when none is. */
  readonly openFolderId: string | null
}

/** The designs of a tab that the user is looking for, in their order. */
export function filteredDesigns(
  designs: readonly DesignSummary[],
  { tab, searchText, stitchFilter, openFolderId }: DesignFilter,
  folders: DesignFoldersState,
): readonly DesignSummary[] {
  const wanted = comparable(searchText)
  return designs.filter(
    (design) =>
      (tab !== 'shared' || design.origin === 'orvane_share') &&
      comparable(design.name).includes(wanted) &&
      (!stitchFilter || design.stitchStyle === stitchFilter) &&
      (openFolderId === null || folderIdOf(design, folders) === openFolderId),
  )
}

/** Pieces of a triangle or a warped square fit into no grid of rows and columns. */
export const isClipboardCompatible = ({ stitchStyle }: Pick<DesignSummary, 'stitchStyle'>) =>
  stitchStyle !== 'triangle' && stitchStyle !== 'warpedSquare'

/** The user's designs, as they are at any moment. */
export function usePersonalDesigns(): readonly DesignSummary[] {
  const [designs, setDesigns] = useState(getPersonalDesigns)
  useEffect(() => storeBox('personal_designs').watch(() => setDesigns(getPersonalDesigns())), [])
  return designs
}
