import { isRecord, readTextList } from '../basics/record-readers'
import type { DesignDocument } from '../model/design-document'
import { CloudError } from '../platform/cloud/cloud-error'
import { cloud } from '../platform/cloud/current-cloud'
import { answerInTime } from '../platform/cloud/deadline'
import { signedInUser } from '../platform/cloud/session'
import { storeBox } from '../platform/storage/boxes'

/**
 * Whether the design is the user's own, public or shared with them. This is checked because people who use the same
 * device share its storage. Throws when the cloud does not answer.
 */
export async function mayOpenDesign(design: DesignDocument): Promise<boolean> {
  const { designerId } = design
  const isOwn = !designerId || designerId === 'local_user' || designerId === signedInUser()?.uid
  return isOwn || isInPublicCollection(design) || isReadableInCloud(design)
}

function isInPublicCollection({ id, collectionId }: DesignDocument): boolean {
  const collection = storeBox('collections').get(collectionId ?? '')
  return (
    isRecord(collection) && collection.isPublic === true && readTextList(collection.designIds).includes(id!)
  )
}

/**
 * Asks the cloud whether the user may read the design, for example because it was sent to them. Throws when the cloud
 * does not answer.
 */
async function isReadableInCloud({ id }: DesignDocument): Promise<boolean> {
  try {
    return (await answerInTime(cloud().documents.get(`designs/${id}`, 'server'), 5)).data !== null
  } catch (error) {
    if (error instanceof CloudError && error.code === 'permission-denied') return false
    throw error
  }
}
