import { designCloudCopy } from '../../library/saving/design-cloud-copy'
import type { DesignDocument } from '../../model/design-document'
import { cloud } from '../../platform/cloud/current-cloud'
import { errorText, log, logError } from '../../platform/log'
import type { FlowHost } from '../../ui/flow-host'
import { addDesignToCollection } from './admin-collections'

/** What an administrator decides about a design that is being saved. */
export interface AdminOverrides {
  /** Under whose name it is published. */
  readonly designerId: string | null
  readonly collectionId: string | null
  readonly thumbnailUrl: string | null
}

/**
 * Puts a copy of a saved design into a public collection, under its designer's name. The administrator's own design
 * goes on by itself: what is public changes when it is published again.
 */
export async function publishDesign(
  design: DesignDocument,
  { designerId, collectionId }: AdminOverrides,
  host: Pick<FlowHost, 'showMessage'>,
): Promise<void> {
  if (!collectionId || !design.id) return
  const id = `published_${design.id}`
  try {
    const copy = design.with({
      id,
      designerId: designerId ?? design.designerId,
      collectionId,
      isPublic: true,
      numLikes: 0,
    })
    await cloud().documents.set(`designs/${id}`, designCloudCopy(copy.data))
    await addDesignToCollection(collectionId, id)
    log(`Design added to collection: ${collectionId}`)
  } catch (error) {
    logError('Error adding design to collection: ', error)
    host.showMessage(`Error adding design to collection: ${errorText(error)}`, { tone: 'red' })
  }
}
