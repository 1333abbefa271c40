import { getDesignsByIds } from '../../library/design-repository'
import type { DesignDocument } from '../../model/design-document'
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
})

/** From this device, else from the cloud. */
export async function collectionDetailLoader(id: string): Promise<CollectionModel | null> {
  if (id && !getCollectionById(id)) await refreshCollectionsByIds([id])
  return getCollectionById(id)
}

export async function collectionDesignsLoader(id: string): Promise<DesignDocument[]> {
  const { designIds = [] } = (await collectionDetailLoader(id)) ?? {}
  const designs = new Map((await getDesignsByIds(designIds)).map((design) => [design.id, design]))
  return designIds.flatMap((designId) => designs.get(designId) ?? [])
}
