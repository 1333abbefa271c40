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
  /** As typed, including blanks at the ends. */
  readonly searchText: string
  readonly stitchFilter: StitchStyle | null
  /** The id of the open folder, or `unfiled`. Null when none is open. */
  readonly openFolderId: string | null
}

/** The designs that match the filter, in their original order. */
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

/** Triangles and warped squares do not fit into a grid of rows and columns. */
export const isClipboardCompatible = ({ stitchStyle }: Pick<DesignSummary, 'stitchStyle'>) =>
  stitchStyle !== 'triangle' && stitchStyle !== 'warpedSquare'

/** The user's designs, kept up to date. */
export function usePersonalDesigns(): readonly DesignSummary[] {
  const [designs, setDesigns] = useState(getPersonalDesigns)
  useEffect(() => storeBox('personal_designs').watch(() => setDesigns(getPersonalDesigns())), [])
  return designs
}
