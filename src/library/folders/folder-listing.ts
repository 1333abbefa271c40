import { comparable } from '../../basics/typed-text'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { DesignSummary } from '../design-repository'
import { type DesignFolder, type DesignFoldersState, sortedFolders } from './design-folders'

export type FiledDesign = Pick<DesignSummary, 'id' | 'collectionId' | 'stitchStyle'>

/** The folder id of designs that are in no folder, or in a deleted one. */
export const unfiled = ''

/** The id of the design's folder, or `unfiled`. */
export function folderIdOf({ collectionId }: Pick<FiledDesign, 'collectionId'>, state: DesignFoldersState) {
  return collectionId && state.folders.has(collectionId) ? collectionId : unfiled
}

interface FolderQuery {
  readonly searchText: string
  readonly stitchFilter: StitchStyle | null
  /** The displayed name of the unfiled designs, which the search finds as well. */
  readonly unfiledName: string
}

interface ListedFolder {
  /** Null for the unfiled designs. */
  readonly folder: DesignFolder | null
  readonly designs: readonly FiledDesign[]
}

/** The folders that match the search, the unfiled designs first. Each has all of its designs. */
export function listFolders(
  state: DesignFoldersState,
  designs: readonly FiledDesign[],
  { searchText, stitchFilter, unfiledName }: FolderQuery,
): ListedFolder[] {
  const wanted = comparable(searchText)
  return [null, ...sortedFolders(state)]
    .filter((folder) => comparable(folder?.name ?? unfiledName).includes(wanted))
    .map((folder) => {
      const id = folder?.id ?? unfiled
      return { folder, designs: designs.filter((design) => folderIdOf(design, state) === id) }
    })
    .filter(({ designs }) => !stitchFilter || designs.some((design) => design.stitchStyle === stitchFilter))
}
