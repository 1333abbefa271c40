import { logError } from '../../platform/log'
import { assignDesignToFolder, deleteDesign } from '../design-repository'
import type { FiledDesign } from './folder-listing'
import { deleteFolder } from './folder-store'

/** What becomes of the designs in a folder that goes. */
export type FolderDeleteChoice = 'keepDesigns' | 'deleteAll'

/** A design that cannot be changed holds up neither the others nor the folder. */
export async function deleteFolderWithDesigns(
  folderId: string,
  designs: readonly FiledDesign[],
  choice: FolderDeleteChoice,
): Promise<void> {
  for (const { id } of designs) {
    try {
      await (choice === 'deleteAll' ? deleteDesign(id) : assignDesignToFolder(id, null))
    } catch (error) {
      const failure = choice === 'deleteAll' ? 'Delete in folder failed' : 'Unfile failed'
      logError(`[DesignPickerScreen] ${failure}: `, error)
    }
  }
  await deleteFolder(folderId)
}
