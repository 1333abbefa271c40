import { logError } from '../../platform/log'
import { assignDesignsToFolder, deleteDesigns } from '../design-repository'
import type { FiledDesign } from './folder-listing'
import { deleteFolder } from './folder-store'

/** What becomes of the designs in a folder that goes. */
export type FolderDeleteChoice = 'keepDesigns' | 'deleteAll'

/** All its designs change at once, and lists show it at once. Designs that cannot be changed don't hold up the folder. */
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
