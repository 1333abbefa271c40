/*
 * Loads the collections into state when the page mounts and shows a spinner until the first result
 * arrives. The button for a new collection and the rows share `edit`, which opens the editor and
 * reloads the whole list when the editor returns a truthy result, so rows are not patched locally.
 */
import Add from '@mui/icons-material/Add'
import Edit from '@mui/icons-material/EditOutlined'
import VisibilityOff from '@mui/icons-material/VisibilityOffOutlined'
import { Button, CircularProgress } from '@mui/material'
import { useEffect, useState } from 'react'
import { PageBar } from '../../ui/controls/page-bar'
import { Press } from '../../ui/controls/press'
import { type CollectionModel, getAllCollections } from '../collections/collections-repository'
import styles from './admin.module.css'
import { showAdminCollectionEditor } from './admin-collection-editor'

/** Lists all collections, published or not. The texts are in English only, because few people see this page. */
export function AdminScreen() {
  // Null means that nothing has loaded yet. An empty list is a finished load, which hides the
  // spinner.
  const [collections, setCollections] = useState<readonly CollectionModel[] | null>(null)
  // `void` is needed because an effect may return a cleanup function or nothing, but not a
  // promise.
  const load = () => void getAllCollections().then(setCollections)
  useEffect(load, [])
  // Null opens the editor without an existing collection. The old rows stay visible during the
  // reload, because `load` does not reset the state.
  const edit = async (collection: CollectionModel | null) => {
    if (await showAdminCollectionEditor(collection)) load()
  }
  return (
    <>
      <PageBar title="Collections" />
      <main className={styles.list}>
        <Button variant="contained" startIcon={<Add />} onClick={() => void edit(null)}>
          New Collection
        </Button>
        {!collections && <CircularProgress />}
        {collections?.map((collection) => (
          <Press key={collection.id} className={styles.row} onClick={() => void edit(collection)}>
            <span>
              <bdi>{collection.name}</bdi>
              <small>{`${collection.designIds.length} designs · ${collection.designerId}`}</small>
            </span>
            {!collection.isPublic && <VisibilityOff aria-label="Not public" />}
            <Edit />
          </Press>
        ))}
      </main>
    </>
  )
}
