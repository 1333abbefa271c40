/*
 * Asks in a dialog where a design should go, then files it there and reports the outcome. The
 * dialog itself changes no design: an option, or a newly created folder, closes it with a folder
 * id, and moveDesignToFolder does the assignment afterwards. Folders come from the shared store,
 * and a new one is stored before its id is handed back.
 */
import Add from '@mui/icons-material/Add'
import Check from '@mui/icons-material/Check'
import Folder from '@mui/icons-material/FolderOutlined'
import Inbox from '@mui/icons-material/InboxOutlined'
import {
  Box,
  Button,
  DialogActions,
  DialogContent,
  DialogTitle,
  Divider,
  List,
  ListItemButton,
  ListItemIcon,
  ListItemText,
  Typography,
} from '@mui/material'
import { type ReactNode, useState } from 'react'
import { logError } from '../../platform/log'
import { whileBusy } from '../../ui/controls/while-busy'
import type { FlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import { assignDesignToFolder, type DesignSummary } from '../design-repository'
import { sortedFolders } from './design-folders'
import { FolderNameField } from './folder-name-field'
import { createFolder, designFolders } from './folder-store'

/**
 * An object instead of a bare id, so that "no folder" stays distinct from a cancelled dialog,
 * which closes with no result at all.
 */
interface MoveToFolderResult {
  /** Null for no folder. */
  readonly folderId: string | null
}

type FiledDesign = Pick<DesignSummary, 'id' | 'name' | 'collectionId'>

/** Lets the user move a design to a folder, or out of its folder. */
export async function moveDesignToFolder(
  { id, name, collectionId }: FiledDesign,
  host: Pick<FlowHost, 'isShown' | 'showMessage'>,
): Promise<void> {
  const choice = await showMoveToFolderDialog(collectionId, name)
  // A cancelled dialog gives undefined and ends here, while { folderId: null } passes and takes
  // the design out of its folder. The host is asked only after the wait, because its screen may
  // have gone while the dialog was open; then nothing is moved either.
  if (!choice || !host.isShown()) return
  try {
    await assignDesignToFolder(id, choice.folderId)
  } catch (error) {
    logError('[DesignPickerScreen] Move to folder failed: ', error)
    host.showMessage(translateKey('design_folders.move_error'), { tone: 'red' })
    // Without this return the success message would follow the error.
    return
  }
  const done = choice.folderId ? 'design_folders.moved_to_folder' : 'design_folders.removed_from_folder'
  host.showMessage(translateKey(done), { tone: 'green' })
}

/**
 * The promise settles with whatever the dialog passes to close, which is handed on as onClose.
 */
const showMoveToFolderDialog = (currentFolderId: string | null, designName: string) =>
  openDialog<MoveToFolderResult>((close) => (
    <MoveToFolderDialog currentFolderId={currentFolderId} designName={designName} onClose={close} />
  ))

interface MoveToFolderDialogProps {
  readonly currentFolderId: string | null
  readonly designName: string
  /**
   * Called without a result when the user cancels or dismisses the dialog.
   */
  readonly onClose: (result?: MoveToFolderResult) => void
}

function MoveToFolderDialog({ currentFolderId, designName, onClose }: MoveToFolderDialogProps) {
  // Read through the store hook instead of once on opening, so the list can follow folders that
  // change while the dialog is shown.
  const folders = sortedFolders(useStore(designFolders))
  return (
    <Dialog fullWidth maxWidth="xs" onClose={() => onClose()}>
      <DialogTitle sx={{ paddingBottom: 0 }}>{translateKey('design_folders.move_to_folder')}</DialogTitle>
      <Typography noWrap color="textSecondary" sx={{ paddingInline: 3, paddingBottom: 1 }}>
        {designName}
      </Typography>
      <List sx={{ maxHeight: 320, overflowY: 'auto', paddingBlock: 0 }}>
        <FolderOption
          icon={<Inbox />}
          name={translateKey('design_folders.unfiled')}
          isCurrent={!currentFolderId}
          onChoose={() => onClose({ folderId: null })}
        />
        <Divider component="li" />
        {folders.map(({ id, name }) => (
          <FolderOption
            key={id}
            icon={<Folder />}
            name={name}
            isCurrent={id === currentFolderId}
            onChoose={() => onClose({ folderId: id })}
          />
        ))}
      </List>
      <DialogContent sx={{ flexShrink: 0, paddingBlock: 1 }}>
        <NewFolder onCreated={(folderId) => onClose({ folderId })} />
      </DialogContent>
      <DialogActions>
        <Button onClick={() => onClose()}>{translateKey('app.cancel')}</Button>
      </DialogActions>
    </Dialog>
  )
}

interface FolderOptionProps {
  readonly icon: ReactNode
  readonly name: string
  /** Whether the design is in this folder now. */
  readonly isCurrent: boolean
  /**
   * Closes the dialog with this folder at once; there is no separate step to confirm. Choosing the
   * current folder again is allowed and runs the same assignment.
   */
  readonly onChoose: () => void
}

function FolderOption({ icon, name, isCurrent, onChoose }: FolderOptionProps) {
  return (
    <li>
      <ListItemButton aria-current={isCurrent} onClick={onChoose} sx={{ paddingInline: 3 }}>
        <ListItemIcon sx={{ minWidth: 40 }}>{icon}</ListItemIcon>
        <ListItemText primary={name} slotProps={{ primary: { noWrap: true } }} />
        {isCurrent && <Check color="primary" />}
      </ListItemButton>
    </li>
  )
}

/** A button that turns into the name field of a new folder. */
function NewFolder({ onCreated }: { onCreated: (id: string) => void }) {
  const [creating, setCreating] = useState(false)
  const [busy, setBusy] = useState(false)
  const [name, setName] = useState('')

  async function createFolderAndMove() {
    // Enter in the name field calls this function as well as the button does, so the busy state of
    // the button alone would not keep a second folder from being created while the first is being
    // stored.
    if (busy) return
    setBusy(true)
    // Null for a blank name, a missing user or a failed save. The dialog then stays open with the
    // typed text, ready for another try.
    const folder = await createFolder(name)
    setBusy(false)
    // Creating also chooses: the id closes the dialog, and the design is then moved into the new
    // folder.
    if (folder) onCreated(folder.id)
  }

  // The field is mounted only after the click, so its autoFocus takes effect at that moment and
  // not when the dialog opens.
  if (!creating) {
    return (
      <Button startIcon={<Add />} onClick={() => setCreating(true)}>
        {translateKey('design_folders.new_folder')}
      </Button>
    )
  }
  return (
    <Box sx={{ display: 'flex', alignItems: 'center', gap: 1.5, paddingTop: 1 }}>
      <FolderNameField value={name} onChange={setName} onSubmit={createFolderAndMove} />
      <Button variant="contained" {...whileBusy(busy)} onClick={createFolderAndMove}>
        {translateKey('design_folders.create')}
      </Button>
    </Box>
  )
}
