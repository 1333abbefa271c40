/*
 * Shows the settings that an administrator can give a design while saving it: designer, collection
 * and thumbnail. The caller holds the values in `choice`, and each control reports just its own
 * field through `onChange`. On mounting, the collections and the publication of the design are
 * fetched independently. The publication goes to the caller and returns within `choice`; only the
 * list of collections is kept here, and it is read again after the collection editor has saved.
 */
import Add from '@mui/icons-material/Add'
import Edit from '@mui/icons-material/EditOutlined'
import { Button, CircularProgress, MenuItem, TextField } from '@mui/material'
import { useEffect, useState } from 'react'
import { publicationOf } from '../../library/published-copies'
import type { SaveChoice } from '../../library/saving/save-design-flow'
import type { DesignDocument } from '../../model/design-document'
import { signedInUser } from '../../platform/cloud/session'
import { logError } from '../../platform/log'
import { SelectField } from '../../ui/controls/select-field'
import { type CollectionModel, getAllCollections } from '../collections/collections-repository'
import styles from './admin.module.css'
import { showAdminCollectionEditor } from './admin-collection-editor'
import { ImageField } from './image-field'
import { type AdminChoice, designerOf } from './publish-design'

interface AdminDesignSettingsProps {
  readonly design: DesignDocument | null
  /**
   * For the collection and the thumbnail, `undefined` means untouched and null means emptied on
   * purpose. Replacing one by the other would either bring back an old value or delete one.
   */
  readonly choice: AdminChoice & Pick<SaveChoice, 'thumbnailUrl'>
  /** Receives only the changed fields, so that an upload that ends late does not overwrite other changes. */
  readonly onChange: (changes: Partial<AdminDesignSettingsProps['choice']>) => void
}

/** Distinguishes "no collection" from a value that has not been loaded yet. */
const noCollection = '__none__'

/** Only reports changes; the save dialog stores them. */
export function AdminDesignSettings({ design, choice, onChange }: AdminDesignSettingsProps) {
  // Null until the list has arrived, which shows the progress circle. An empty array is a finished
  // answer and still offers "No Collection".
  const [collections, setCollections] = useState<readonly CollectionModel[] | null>(null)
  // `void` discards the promise, since React would take a returned value for a clean-up function.
  useEffect(() => void getAllCollections().then(setCollections), [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once, for the design that is being saved.
  useEffect(() => {
    // A design without an id counts as not published, and null says so. `undefined` means that the
    // answer is still open, and it stays that way when the look-up fails.
    const publication = design?.id ? publicationOf(design.id) : Promise.resolve(null)
    publication.then(
      (published) => onChange({ published }),
      (error) => logError('Whether the design is public is not known: ', error),
    )
  }, [])
  const { published, thumbnailUrl } = choice
  // The default applies only while the user has chosen nothing. For a design published in 'a', an
  // untouched choice gives 'a' and a chosen null stays null. An unpublished design gives null, and
  // an open answer gives `undefined`.
  const { collectionId = published === null ? null : published?.collectionId } = choice
  const selectedId = collectionId === null ? noCollection : collectionId
  // False while the collection is not known or not in the list. The select then gets an empty
  // value, because it expects a value that matches one of its items.
  const isListed = selectedId === noCollection || collections?.some(({ id }) => id === selectedId)

  const create = async () => {
    const created = await showAdminCollectionEditor()
    if (!created) return
    // The list is renewed before the new id is reported, so that the select already has an item
    // for it.
    setCollections(await getAllCollections())
    onChange({ collectionId: created.id })
  }
  const edit = async () => {
    const chosen = collections?.find(({ id }) => id === collectionId) ?? collections?.[0]
    // A cancelled editor resolves to `undefined`, and the list is then left as it is.
    if (chosen && (await showAdminCollectionEditor(chosen))) setCollections(await getAllCollections())
  }
  // The signed-in user appears as designer for display only; nothing is reported until someone
  // types. The thumbnail falls back on that of the design only while it is `undefined`, so that a
  // cleared field stays empty. A design without an id gives the image field a null key, for which
  // `uploadAdminImage` returns null.
  return (
    <section className={styles.settings}>
      <h3>Admin Settings</h3>
      <TextField
        fullWidth
        label="Designer ID"
        placeholder="Enter designer user ID"
        value={designerOf(choice, design) ?? signedInUser()?.uid ?? ''}
        onChange={(event) => onChange({ designerId: event.target.value.trim() })}
      />
      {collections ? (
        <SelectField
          fullWidth
          label="Collection"
          helperText="Assign to collection (optional)"
          value={isListed ? selectedId : ''}
          onChange={({ target: { value } }) =>
            onChange({ collectionId: value === noCollection ? null : value })
          }
        >
          <MenuItem value={noCollection}>No Collection</MenuItem>
          {collections.map(({ id, name }) => (
            <MenuItem key={id} value={id} dir="auto">
              {name}
            </MenuItem>
          ))}
        </SelectField>
      ) : (
        <CircularProgress size={24} />
      )}
      <div className={styles.pair}>
        {collectionId && (
          <Button startIcon={<Edit />} onClick={() => void edit()}>
            Edit
          </Button>
        )}
        <Button color="success" startIcon={<Add />} onClick={() => void create()}>
          New Collection
        </Button>
      </div>
      <ImageField
        title="Thumbnail"
        label="Thumbnail URL"
        hint="Enter custom thumbnail URL (optional)"
        url={(thumbnailUrl === undefined ? design?.thumbnailUrl : thumbnailUrl) ?? ''}
        onChange={(url) => onChange({ thumbnailUrl: url.trim() || null })}
        fileKey={() => design?.id ?? null}
        maxShownCharacters={50}
      />
      <small>Changes are applied automatically</small>
    </section>
  )
}
