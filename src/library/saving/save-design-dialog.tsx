/*
 * Shows the form in which the user names, tags, files and publishes the open design, and runs the
 * save. All entries live in one choice object, which starts from the design and is merged with
 * each change. Submitting overwrites a stored design that the user owns and otherwise saves a new
 * one; for a stored design, a second button saves a copy. After a successful save, the result is
 * read back from the editor's state and passed to publishDesign before the dialog closes.
 * Administrators get their own settings in place of the folder field.
 */
import Add from '@mui/icons-material/Add'
import {
  Button,
  DialogActions,
  DialogContent,
  DialogTitle,
  FormControlLabel,
  MenuItem,
  Switch,
  TextField,
} from '@mui/material'
import { lazy, Suspense, useState } from 'react'
import { type AdminChoice, designerOf, publishDesign } from '../../community/admin/publish-design'
import { currentDesignProvider } from '../../editor/state/open-design'
import { signedInUser } from '../../platform/cloud/session'
import { isCurrentUserAdmin } from '../../services/administrators'
import { SelectField } from '../../ui/controls/select-field'
import { whileBusy } from '../../ui/controls/while-busy'
import { useFlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { showMessage } from '../../ui/messages/messages'
import { useStore } from '../../ui/use-store'
import { sortedFolders } from '../folders/design-folders'
import { showNewFolderDialog } from '../folders/folder-dialogs'
import { folderIdOf, unfiled } from '../folders/folder-listing'
import { createFolder, designFolders } from '../folders/folder-store'
import { confirmOverwriteOrCopy } from './overwrite-dialog'
import { canSaveExisting, designToSave, type SaveChoice, saveCopy, saveExisting } from './save-design-flow'

/**
 * This dialog imports the settings only when it renders them, which it does for administrators.
 * React's lazy needs a default export, so the named one is wrapped.
 */
const AdminDesignSettings = lazy(async () => ({
  default: (await import('../../community/admin/admin-design-settings')).AdminDesignSettings,
}))

/** Lets the user save the open design under a name. */
export const openSaveDesignDialog = () =>
  openDialog<void>((close) => <SaveDesignDialog onClose={() => close()} />)

function SaveDesignDialog({ onClose }: { onClose: () => void }) {
  const { host, busy } = useFlowHost()
  // Taken once, when the dialog opens. The save replaces the open design in the editor, and this
  // earlier version is still needed afterwards to compare the ids.
  const [design] = useState(designToSave)
  // folderId is absent until a folder is chosen, so a save without a choice leaves the design
  // where it is. Tags become one text: ['red', 'blue'] is shown as 'red blue'.
  const [choice, setChoice] = useState<SaveChoice & AdminChoice>(() => ({
    name: design?.name ?? 'New Design',
    tags: design?.tags.join(' ') ?? '',
    isPublic: design?.isPublic ?? false,
  }))
  // Merges into the latest state and not into this render's choice, so two changes in quick
  // succession both survive.
  const change = (changes: Partial<SaveChoice & AdminChoice>) =>
    setChoice((before) => ({ ...before, ...changes }))
  // False for a new design, another user's design and a public copy. The copy button is then the
  // submit button.
  const isStored = canSaveExisting(design)

  // saveExisting and saveCopy take the same arguments, so one handler serves both.
  const save = (saveWith: typeof saveExisting) => async () => {
    // The form can also be submitted from the keyboard, so the handler itself checks for a running
    // save and a signed-in user.
    if (busy || !signedInUser()) return
    host.setBusy(true)
    // Uses the global `showMessage`, because messages may come after the dialog has closed.
    const { isShown } = host
    // isShown lets saveExisting stop if the dialog was closed while it asked the cloud for a newer
    // copy.
    const isSaved = await saveWith(choice, { isShown, showMessage, askOverwrite: confirmOverwriteOrCopy })
    // A successful save has already put the stored design, with its final id, into the editor's
    // state.
    const saved = isSaved && currentDesignProvider.getState()
    if (saved) {
      const shown = { ...choice, designerId: designerOf(choice, design) }
      // The third argument is true if the save created a new id. Overwriting 'rose' gives false; a
      // copy or a first save gives true. The dialog stays busy until this has finished.
      await publishDesign(saved, shown, saved.id !== design?.id, { showMessage })
    }
    host.setBusy(false)
    // After a failure or a cancelled question, the dialog stays open with its entries, so the user
    // can try again.
    if (isSaved) onClose()
  }

  return (
    <Dialog fullWidth maxWidth="xs" onClose={onClose} aria-labelledby="save-title">
      <form
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and reload the page.
          event.preventDefault()
          void save(isStored ? saveExisting : saveCopy)()
        }}
        style={{ display: 'contents' }}
      >
        <DialogTitle id="save-title">{translateKey('drawer.save_design')}</DialogTitle>
        <DialogContent sx={{ display: 'flex', flexDirection: 'column', gap: 2.5 }}>
          {isCurrentUserAdmin() && design?.id && (
            <TextField
              label="Design ID"
              value={design.id}
              variant="filled"
              slotProps={{ input: { readOnly: true } }}
            />
          )}
          <TextField
            autoFocus={!isStored}
            label={translateKey('design.name_label')}
            placeholder={translateKey('design.name_hint')}
            value={choice.name}
            onChange={(event) => change({ name: event.target.value })}
            onFocus={(event) => event.target.select()}
            slotProps={{ htmlInput: { autoComplete: 'off', dir: 'auto' } }}
            sx={{ marginTop: 1 }}
          />
          <TextField
            label={translateKey('design.tags_label')}
            placeholder={translateKey('design.tags_hint')}
            value={choice.tags}
            onChange={(event) => change({ tags: event.target.value })}
            slotProps={{ htmlInput: { autoComplete: 'off', autoCapitalize: 'none', dir: 'auto' } }}
          />
          {!isCurrentUserAdmin() && (
            <FolderField
              collectionId={choice.folderId ?? design?.collectionId ?? null}
              onChoose={(folderId) => change({ folderId })}
            />
          )}
          {isCurrentUserAdmin() && (
            <Suspense>
              <AdminDesignSettings design={design} choice={choice} onChange={change} />
            </Suspense>
          )}
          <FormControlLabel
            label={translateKey('design.public_label')}
            labelPlacement="start"
            control={<Switch checked={choice.isPublic} onChange={(_, isPublic) => change({ isPublic })} />}
            sx={{ justifyContent: 'space-between', marginInline: 0 }}
          />
        </DialogContent>
        <DialogActions disableSpacing sx={{ flexWrap: 'wrap', gap: 1, padding: 2 }}>
          <Button onClick={onClose}>{translateKey('app.cancel')}</Button>
          <Button
            variant={isStored ? 'outlined' : 'contained'}
            data-hint={isStored ? undefined : translateKey('design.tooltip_cannot_save_existing')}
            {...whileBusy(busy)}
            disabled={!signedInUser()}
            {...(isStored ? { onClick: save(saveCopy) } : { type: 'submit' })}
          >
            {translateKey('design.action_save_copy')}
          </Button>
          {isStored && (
            <Button
              variant="contained"
              data-hint={translateKey('design.tooltip_save_existing')}
              {...whileBusy(busy)}
              type="submit"
            >
              {translateKey('app.save')}
            </Button>
          )}
        </DialogActions>
      </form>
    </Dialog>
  )
}

/**
 * The two markers must differ from every folder id, or choosing that folder would be mistaken for
 * one of these entries.
 */
const newFolder = '__new__'
/**
 * Selected when folderIdOf finds no folder for the design. `choose` translates it to `unfiled`
 * before it leaves this field.
 */
const unfiledEntry = '__unfiled__'

interface FolderFieldProps {
  readonly collectionId: string | null
  /**
   * Receives a folder's id or `unfiled`.
   */
  readonly onChoose: (folderId: string) => void
}

/** Selects the design's folder. The user can create a new one here. */
function FolderField({ collectionId, onChoose }: FolderFieldProps) {
  // Renders again when the folders change, so that a new folder can appear in the list and be
  // selected.
  const state = useStore(designFolders)

  // Passes an existing folder on at once, but asks for a name first if a new one is wanted. If no
  // name is given or no folder is created, onChoose is not called and the selection stays as it
  // was.
  async function choose(entry: string) {
    if (entry !== newFolder) return onChoose(entry === unfiledEntry ? unfiled : entry)
    const name = await showNewFolderDialog()
    const folder = name === undefined ? null : await createFolder(name)
    if (folder) onChoose(folder.id)
  }

  return (
    <SelectField
      label={translateKey('design_folders.save_dropdown_label')}
      value={folderIdOf({ collectionId }, state) || unfiledEntry}
      onChange={(event) => void choose(event.target.value)}
    >
      <MenuItem value={unfiledEntry}>{translateKey('design_folders.unfiled')}</MenuItem>
      {sortedFolders(state).map(({ id, name }) => (
        <MenuItem key={id} value={id} dir="auto">
          {name}
        </MenuItem>
      ))}
      <MenuItem value={newFolder}>
        <Add sx={{ marginInlineEnd: 1 }} />
        {translateKey('design_folders.new_folder')}
      </MenuItem>
    </SelectField>
  )
}
