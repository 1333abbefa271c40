import { logError } from '../../platform/log'
import { assignDesignsToFolder, deleteDesigns } from '../design-repository'
import type { FiledDesign } from './folder-listing'
import { deleteFolder } from './folder-store'

/** What happens to the designs in a deleted folder. */
export type FolderDeleteChoice = 'keepDesigns' | 'deleteAll'

/**
 * Deletes a folder, and deletes or unfiles its designs. Lists show all changes at once. The folder is deleted even if
 * its designs cannot be changed.
 */
export async function deleteFolderWithDesigns(
  folderId: string,
  designs: readonly FiledDesign[],
  choice: FolderDeleteChoice,
): Promise<void> {
  const ids = designs.map(({ id }) => id)
  const emptied = choice === 'deleteAll' ? deleteDesigns(ids) : assignDesignsToFolder(ids, null)
  const noted = emptied.catch((error) => {
    const failure = choice === 'deleteAll' ? 'Delete in folder failed' : 'Unfile failed'
    logError(`[DesignPickerScreen] ${failure}: `, error)
  })
  await Promise.all([noted, deleteFolder(folderId)])
}
