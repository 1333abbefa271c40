/*
 * Lets an administrator create or edit a collection in a dialog. `showAdminCollectionEditor`
 * checks the rights and opens the form; the form closes with the saved collection, or with nothing
 * when it is cancelled. All inputs share one `fields` object, which goes to `saveCollection` on
 * submission. After a failure the dialog stays open with everything that was typed, so that the
 * user can try again.
 */
import Add from '@mui/icons-material/Add'
import Save from '@mui/icons-material/SaveOutlined'
import { Button, CircularProgress, FormControlLabel, Switch, TextField } from '@mui/material'
import { useState } from 'react'
import { signedInUser } from '../../platform/cloud/session'
import { errorText, logError } from '../../platform/log'
import { isCurrentUserAdmin } from '../../services/administrators'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { showErrorMessage, showSuccessMessage } from '../../ui/messages/messages'
import type { CollectionModel } from '../collections/collections-repository'
import styles from './admin.module.css'
import { type CollectionFields, fieldsOfCollection, saveCollection } from './admin-collections'
import { ImageField } from './image-field'

/** Opens the form for a new collection or for the given one. Resolves to the saved collection. */
export async function showAdminCollectionEditor(
  collection: CollectionModel | null = null,
): Promise<CollectionModel | undefined> {
  // A refusal resolves to `undefined` just as a cancelled form does, so callers need a single test
  // for "nothing was saved".
  if (!isCurrentUserAdmin()) {
    showErrorMessage('Admin access required')
    return undefined
  }
  return openDialog<CollectionModel>((close) => <CollectionEditor collection={collection} onClose={close} />)
}

interface CollectionEditorProps {
  readonly collection: CollectionModel | null
  readonly onClose: (saved?: CollectionModel) => void
}

function CollectionEditor({ collection, onClose }: CollectionEditorProps) {
  // The function runs for the first drawing only; a later change of `collection` would not refill
  // the form. A new collection proposes the signed-in user as designer. With nobody signed in the
  // field starts empty and has to be filled in before saving.
  const [fields, setFields] = useState(() => fieldsOfCollection(collection, signedInUser()?.uid ?? ''))
  // Turns true at the first attempt to save and stays so. A new form therefore opens without error
  // marks, while afterwards the marks follow the typing.
  const [isChecked, setChecked] = useState(false)
  const [isSaving, setSaving] = useState(false)
  // Merges into the newest fields, not into those of the drawing that made the callback. A change
  // that arrives late, such as one from the image field, thus keeps what was typed in the
  // meantime.
  const change = (changes: Partial<CollectionFields>) => setFields((old) => ({ ...old, ...changes }))
  // Blanks count as empty because `saveCollection` trims both fields: a name of two spaces would
  // be stored as an empty one.
  const missing = (field: 'name' | 'designerId') => isChecked && fields[field].trim() === ''

  const save = async () => {
    // Comes before the tests below, so that a submission stopped by an empty field also shows
    // which field it was.
    setChecked(true)
    // A submission during a running save is dropped. For a new collection it would otherwise
    // create a second one under another id.
    if (isSaving || !fields.name.trim() || !fields.designerId.trim()) return
    setSaving(true)
    try {
      const saved = await saveCollection(fields, collection)
      showSuccessMessage(collection ? 'Collection updated!' : 'Collection created!')
      onClose(saved)
    } catch (error) {
      logError('Error saving collection: ', error)
      showErrorMessage(`Error saving collection: ${errorText(error)}`)
      // Needed after a failure only, to free the button and bring back Cancel. After a success the
      // form has already been closed.
      setSaving(false)
    }
  }
  // Ties a text field to the entry of the same name. `isPublic` is excluded because it is a
  // boolean and belongs to the switch.
  const text = (field: Exclude<keyof CollectionFields, 'isPublic'>) => ({
    fullWidth: true,
    value: fields[field],
    onChange: (event: { target: { value: string } }) => change({ [field]: event.target.value }),
  })
  // The key of the cover image is `collection_` and the id, the same key under which
  // `saveCollection` drops cached pictures; change them together. A new collection has no id yet,
  // so the time stands in. As `fileKey` is a function, the clock is read when the key is asked
  // for, not when the form is drawn.
  return (
    <DialogFrame
      title={collection ? 'Edit Collection' : 'Create New Collection'}
      width={500}
      hasCloseIcon
      hasCancel={!isSaving}
      onClose={() => onClose()}
      onSubmit={() => void save()}
      actions={
        <Button
          type="submit"
          variant="contained"
          disabled={isSaving}
          startIcon={isSaving ? <CircularProgress size={16} /> : collection ? <Save /> : <Add />}
        >
          {isSaving ? 'Saving...' : collection ? 'Update Collection' : 'Create Collection'}
        </Button>
      }
    >
      {collection && (
        <TextField label="Collection ID" value={collection.id} slotProps={{ input: { readOnly: true } }} />
      )}
      <TextField
        label="Collection Name *"
        placeholder="e.g., Spring Florals 2025"
        error={missing('name')}
        helperText={missing('name') && 'Collection name is required'}
        {...text('name')}
      />
      <TextField
        label="Description"
        placeholder="Brief description of the collection..."
        multiline
        rows={3}
        {...text('description')}
      />
      <TextField
        label="Designer ID *"
        placeholder="User ID of the designer"
        error={missing('designerId')}
        helperText={missing('designerId') && 'Designer ID is required'}
        {...text('designerId')}
      />
      <ImageField
        title="Cover Image"
        label="Cover Image URL"
        hint="https://example.com/cover.jpg"
        url={fields.coverImageUrl}
        onChange={(coverImageUrl) => change({ coverImageUrl })}
        fileKey={() => `collection_${collection?.id ?? Date.now()}`}
        maxShownCharacters={40}
      />
      <TextField label="Tags" placeholder="flowers, spring, earrings (comma-separated)" {...text('tags')} />
      <FormControlLabel
        label={
          <>
            Public Collection
            <small className={styles.explanation}>Public collections are visible to all users</small>
          </>
        }
        control={<Switch checked={fields.isPublic} onChange={(_, isPublic) => change({ isPublic })} />}
      />
      <small>
        {collection
          ? 'Designs in this collection will not be affected'
          : 'You can add designs to this collection after creation'}
      </small>
    </DialogFrame>
  )
}
