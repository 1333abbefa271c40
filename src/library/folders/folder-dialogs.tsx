/*
 * Asks the user for everything that making, renaming and deleting folders needs, and returns the
 * answers without changing any folder itself. Callers act on the result, and undefined means that
 * the user cancelled. Blank names are let through here, so the caller has to deal with them.
 * Deleting can take two questions, of which the second comes only when designs would go too.
 */
import DeleteForever from '@mui/icons-material/DeleteForeverOutlined'
import Delete from '@mui/icons-material/DeleteOutlined'
import Edit from '@mui/icons-material/EditOutlined'
import Inbox from '@mui/icons-material/InboxOutlined'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { askText } from '../../ui/messages/ask-text'
import { choose } from '../../ui/messages/choose'
import { confirm } from '../../ui/messages/confirm'
import type { FolderDeleteChoice } from './delete-folder'
import { type DesignFolder, longestFolderName } from './design-folders'

/** The name as typed, or undefined when the user cancelled. */
export const showNewFolderDialog = () =>
  askText({
    title: translateKey('design_folders.new_folder'),
    label: translateKey('design_folders.folder_name_label'),
    action: translateKey('design_folders.create'),
    longest: longestFolderName,
    mayBeBlank: true,
  })

/**
 * Starts with the current name, and Enter does not submit it. A blank name comes back as typed,
 * and renameFolder turns it down.
 */
export const showRenameFolderDialog = (currentName: string) =>
  askText({
    title: translateKey('design_folders.rename'),
    label: translateKey('design_folders.folder_name_label'),
    action: translateKey('design_folders.save'),
    value: currentName,
    submitsWithEnter: false,
    longest: longestFolderName,
    mayBeBlank: true,
  })

export const showFolderMenu = (name: string) =>
  choose({
    title: name,
    choices: [
      { answer: 'rename', label: translateKey('design_folders.rename'), icon: <Edit /> },
      { answer: 'delete', label: translateKey('app.delete'), icon: <Delete />, danger: true },
    ],
  })

/**
 * Asks what to do with the folder's designs, and asks again before deleting them. Undefined when the user cancelled.
 */
export async function askFolderDeletion(
  folder: DesignFolder,
  designCount: number,
): Promise<FolderDeleteChoice | undefined> {
  const title = translateKey('design_folders.delete_folder_title')
  const name = isolatedName(folder.name)
  // With no designs there is nothing to choose, so one question is enough. A yes becomes
  // keepDesigns, which has no designs to unfile and leaves only the folder to delete.
  if (designCount === 0) {
    const text = fillPlaceholders(translateKey('design_folders.delete_folder_empty'), { name })
    const agreed = await confirm({ title, text, action: translateKey('app.delete'), danger: true })
    return agreed ? 'keepDesigns' : undefined
  }
  const choice = await choose<FolderDeleteChoice>({
    title,
    text: fillPlaceholders(translateKey('design_folders.delete_folder_with_count'), {
      name,
      count: designCount,
    }),
    choices: [
      { answer: 'keepDesigns', label: translateKey('design_folders.delete_keep_designs'), icon: <Inbox /> },
      {
        answer: 'deleteAll',
        label: translateKey('design_folders.delete_with_designs'),
        icon: <DeleteForever />,
        danger: true,
      },
    ],
  })
  // Keeping the designs and cancelling both end here. Only deleteAll goes on to the second
  // question.
  if (choice !== 'deleteAll') return choice
  const agreed = await confirm({
    title: translateKey('design_folders.confirm_destructive'),
    text: fillPlaceholders(translateKey('design_folders.confirm_destructive_body'), { count: designCount }),
    action: translateKey('app.delete'),
    danger: true,
  })
  // A no here cancels the whole deletion. It does not fall back to keepDesigns, so the folder
  // stays as well.
  return agreed ? choice : undefined
}
