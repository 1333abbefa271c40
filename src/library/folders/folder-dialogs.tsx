import Close from '@mui/icons-material/Close'
import DeleteForever from '@mui/icons-material/DeleteForeverOutlined'
import Delete from '@mui/icons-material/DeleteOutlined'
import Edit from '@mui/icons-material/EditOutlined'
import Folder from '@mui/icons-material/Folder'
import Inbox from '@mui/icons-material/InboxOutlined'
import {
  Box,
  Button,
  Dialog,
  DialogActions,
  DialogContent,
  DialogContentText,
  DialogTitle,
  IconButton,
  List,
  ListItemButton,
  ListItemIcon,
  ListItemText,
  Tooltip,
} from '@mui/material'
import { useState } from 'react'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { openDialog } from '../../ui/messages/dialogs'
import { bidirectionalText } from '../../ui/theme'
import { twoLines } from '../../ui/two-lines'
import type { FolderDeleteChoice } from './delete-folder'
import type { DesignFolder } from './design-folders'
import { FolderNameField } from './folder-name-field'

const cancelButton = (close: () => void) => (
  <Button onClick={() => close()}>{translateKey('app.cancel')}</Button>
)

/** The name as it was typed, or undefined when the user turned back. */
export const showNewFolderDialog = () =>
  openDialog<string>((close) => (
    <FolderNameDialog
      title={translateKey('design_folders.new_folder')}
      action={translateKey('design_folders.create')}
      submitsWithEnter
      onClose={close}
    />
  ))

/** The same for a folder that has a name: the Enter key alone does not change it. */
export const showRenameFolderDialog = (presentName: string) =>
  openDialog<string>((close) => (
    <FolderNameDialog
      title={translateKey('design_folders.rename')}
      action={translateKey('design_folders.save')}
      presentName={presentName}
      onClose={close}
    />
  ))

interface FolderNameDialogProps {
  readonly title: string
  readonly action: string
  readonly presentName?: string
  readonly submitsWithEnter?: boolean
  readonly onClose: (name?: string) => void
}

function FolderNameDialog({
  title,
  action,
  presentName = '',
  submitsWithEnter = false,
  onClose,
}: FolderNameDialogProps) {
  const [name, setName] = useState(presentName)
  const submit = () => onClose(name)
  return (
    <Dialog open fullWidth onClose={() => onClose()} slotProps={{ paper: { sx: { maxWidth: 420 } } }}>
      <DialogTitle>{title}</DialogTitle>
      {/* The label of the field stands above its edge. */}
      <DialogContent sx={{ overflow: 'visible' }}>
        <FolderNameField
          counted
          value={name}
          onChange={setName}
          onSubmit={submitsWithEnter ? submit : undefined}
        />
      </DialogContent>
      <DialogActions>
        {cancelButton(onClose)}
        <Button variant="contained" onClick={submit}>
          {action}
        </Button>
      </DialogActions>
    </Dialog>
  )
}

type FolderMenuAction = 'rename' | 'delete'

export const showFolderMenu = (name: string) =>
  openDialog<FolderMenuAction>((close) => (
    <Dialog
      open
      fullWidth
      onClose={() => close()}
      aria-labelledby="folder-menu"
      slotProps={{ paper: { sx: { maxWidth: 360 } } }}
    >
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1.5, padding: '12px 12px 4px 16px' }}>
        <Folder color="primary" />
        <Box
          component="h2"
          id="folder-menu"
          sx={{ ...twoLines, ...bidirectionalText, flex: 1, margin: 0, fontSize: 18, fontWeight: 600 }}
        >
          {name}
        </Box>
        <Tooltip title={translateKey('app.cancel')}>
          <IconButton onClick={() => close()}>
            <Close />
          </IconButton>
        </Tooltip>
      </Box>
      <List>
        <ListItemButton onClick={() => close('rename')}>
          <ListItemIcon>
            <Edit />
          </ListItemIcon>
          <ListItemText primary={translateKey('design_folders.rename')} />
        </ListItemButton>
        <ListItemButton onClick={() => close('delete')} sx={{ color: 'error.main' }}>
          <ListItemIcon sx={{ color: 'inherit' }}>
            <Delete />
          </ListItemIcon>
          <ListItemText primary={translateKey('app.delete')} />
        </ListItemButton>
      </List>
      <DialogActions>{cancelButton(close)}</DialogActions>
    </Dialog>
  ))

/** Asks what becomes of a folder's designs, and once more before they are lost. */
export async function askFolderDeletion(
  folder: DesignFolder,
  designCount: number,
): Promise<FolderDeleteChoice | undefined> {
  const title = translateKey('design_folders.delete_folder_title')
  if (designCount === 0) {
    const text = fillPlaceholders(translateKey('design_folders.delete_folder_empty'), {
      name: isolatedName(folder.name),
    })
    const agreed = await confirm({ title, text, action: translateKey('app.delete'), danger: true })
    return agreed ? 'keepDesigns' : undefined
  }
  const choice = await openDialog<FolderDeleteChoice>((close) => (
    <DeleteFolderDialog folder={folder} designCount={designCount} onClose={close} />
  ))
  if (choice !== 'deleteAll') return choice
  const agreed = await confirm({
    title: translateKey('design_folders.confirm_destructive'),
    text: fillPlaceholders(translateKey('design_folders.confirm_destructive_body'), { count: designCount }),
    action: translateKey('app.delete'),
    danger: true,
  })
  return agreed ? choice : undefined
}

interface DeleteFolderDialogProps {
  readonly folder: DesignFolder
  readonly designCount: number
  readonly onClose: (choice?: FolderDeleteChoice) => void
}

function DeleteFolderDialog({ folder, designCount, onClose }: DeleteFolderDialogProps) {
  const text = fillPlaceholders(translateKey('design_folders.delete_folder_with_count'), {
    name: isolatedName(folder.name),
    count: designCount,
  })
  return (
    <Dialog open onClose={() => onClose()} slotProps={{ paper: { sx: { maxWidth: 480 } } }}>
      <DialogTitle>{translateKey('design_folders.delete_folder_title')}</DialogTitle>
      <DialogContent sx={{ display: 'grid', gap: 1.5, paddingBottom: 1 }}>
        <DialogContentText sx={{ marginBottom: 1, overflowWrap: 'anywhere' }}>{text}</DialogContentText>
        <Button variant="outlined" startIcon={<Inbox />} onClick={() => onClose('keepDesigns')}>
          {translateKey('design_folders.delete_keep_designs')}
        </Button>
        <Button
          variant="outlined"
          color="error"
          startIcon={<DeleteForever />}
          onClick={() => onClose('deleteAll')}
        >
          {translateKey('design_folders.delete_with_designs')}
        </Button>
      </DialogContent>
      <DialogActions>{cancelButton(onClose)}</DialogActions>
    </Dialog>
  )
}
