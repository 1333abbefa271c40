import { getDesignsByIds } from '../../library/design-repository'
import { type CollectionModel, getCollectionById, refreshCollectionsByIds } from './collections-repository'

/** A `useQuery` description for one collection. */
export const collectionDetailProvider = (id: string) => ({
  queryKey: ['collection', id],
  queryFn: () => collectionDetailLoader(id),
})

/** A `useQuery` description for its designs, in the collection's order. */
export const collectionDesignsProvider = (id: string) => ({
  queryKey: ['collection', id, 'designs'],
  queryFn: () => collectionDesignsLoader(id),
  retry: false, // the page offers a retry button
})

/** Reads from this device, else from the cloud. */
export async function collectionDetailLoader(id: string): Promise<CollectionModel | null> {
  if (id && !getCollectionById(id)) await refreshCollectionsByIds([id])
  return getCollectionById(id)
}

/**
 * Returns the designs that could be loaded, and the error of those that could not. Throws when none could be loaded.
 */
export async function collectionDesignsLoader(id: string) {
  const { designIds = [] } = (await collectionDetailLoader(id)) ?? {}
  const found = await getDesignsByIds(designIds)
  if (found.failure && found.designs.length === 0) throw found.failure
  const designs = new Map(found.designs.map((design) => [design.id, design]))
  return { ...found, designs: designIds.flatMap((designId) => designs.get(designId) ?? []) }
}
