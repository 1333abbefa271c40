import Add from '@mui/icons-material/Add'
import Edit from '@mui/icons-material/EditOutlined'
import { Button, CircularProgress, MenuItem, TextField } from '@mui/material'
import { useEffect, useState } from 'react'
import type { DesignDocument } from '../../model/design-document'
import { type CollectionModel, getAllCollections } from '../collections/collections-repository'
import styles from './admin.module.css'
import { showAdminCollectionEditor } from './admin-collection-editor'
import { ImageField } from './image-field'
import type { AdminOverrides } from './publish-design'

interface AdminDesignSettingsProps {
  readonly design: DesignDocument | null
  readonly overrides: AdminOverrides
  readonly onChange: (overrides: AdminOverrides) => void
}

/** Nothing is saved here: the save dialog hears of each change. */
export function AdminDesignSettings({ design, overrides, onChange }: AdminDesignSettingsProps) {
  const [collections, setCollections] = useState<readonly CollectionModel[] | null>(null)
  useEffect(() => void getAllCollections().then(setCollections), [])
  const change = (changes: Partial<AdminOverrides>) => onChange({ ...overrides, ...changes })
  const { designerId, collectionId, thumbnailUrl } = overrides
  const isListed = collections?.some(({ id }) => id === collectionId)

  const create = async () => {
    const made = await showAdminCollectionEditor()
    if (!made) return
    setCollections(await getAllCollections())
    change({ collectionId: made.id })
  }
  const edit = async () => {
    const chosen = collections?.find(({ id }) => id === collectionId) ?? collections?.[0]
    if (chosen && (await showAdminCollectionEditor(chosen))) setCollections(await getAllCollections())
  }
  return (
    <section className={styles.settings}>
      <h3>Admin Settings</h3>
      <TextField
        fullWidth
        label="Designer ID"
        placeholder="Enter designer user ID"
        value={designerId ?? ''}
        onChange={(event) => change({ designerId: event.target.value.trim() || null })}
      />
      {collections ? (
        <TextField
          select
          fullWidth
          label="Collection"
          helperText="Assign to collection (optional)"
          value={isListed ? collectionId : ''}
          onChange={(event) => change({ collectionId: event.target.value || null })}
        >
          <MenuItem value="">No Collection</MenuItem>
          {collections.map(({ id, name }) => (
            <MenuItem key={id} value={id} dir="auto">
              {name}
            </MenuItem>
          ))}
        </TextField>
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
        url={thumbnailUrl ?? ''}
        onChange={(url) => change({ thumbnailUrl: url.trim() || null })}
        fileKey={() => design?.id ?? null}
        shownLetters={50}
      />
      <small>Changes are applied automatically</small>
    </section>
  )
}
