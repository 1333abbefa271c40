import { getDesignsByIds } from '../../library/design-repository'
import { type CollectionModel, getCollectionById, refreshCollectionsByIds } from './collections-repository'

/** One collection, for `useQuery`. */
export const collectionDetailProvider = (id: string) => ({
  queryKey: ['collection', id],
  queryFn: () => collectionDetailLoader(id),
})

/** Its designs in the collection's own order. */
export const collectionDesignsProvider = (id: string) => ({
  queryKey: ['collection', id, 'designs'],
  queryFn: () => collectionDesignsLoader(id),
  retry: false, // the user is offered to
})

/** From this device, else from the cloud. */
export async function collectionDetailLoader(id: string): Promise<CollectionModel | null> {
  if (id && !getCollectionById(id)) await refreshCollectionsByIds([id])
  return getCollectionById(id)
}

/** Those that can be had, and why others may be missing. Without any at all, that is a failure. */
export async function collectionDesignsLoader(id: string) {
  const { designIds = [] } = (await collectionDetailLoader(id)) ?? {}
  const found = await getDesignsByIds(designIds)
  if (found.failure && found.designs.length === 0) throw found.failure
  const designs = new Map(found.designs.map((design) => [design.id, design]))
  return { ...found, designs: designIds.flatMap((designId) => designs.get(designId) ?? []) }
}
