import { type Publication, publish, unpublish } from '../../library/published-copies'
import type { DesignDocument } from '../../model/design-document'
import { errorText, log, logError } from '../../platform/log'
import { isCurrentUserAdmin } from '../../services/administrators'
import type { FlowHost } from '../../ui/flow-host'
import { syncCollections } from '../collections/collections-repository'

/** An administrator's choices for a design that is being saved. Undefined fields were not changed. */
export interface AdminChoice {
  /** The designer under whose name it is published. */
  readonly designerId?: string | null
  /** The collection that contains it; null for none. */
  readonly collectionId?: string | null
  /** Where the design is currently published; null if it is not. Undefined until the cloud has answered. */
  readonly published?: Publication | null
}

/** `design` is the one for which the dialog was opened, because saving may create a copy. */
export const designerOf = ({ designerId, published }: AdminChoice, design: DesignDocument | null) =>
  designerId ?? published?.designerId ?? design?.designerId

/**
 * Publishes a saved design in the chosen collection, or withdraws it. Without a choice, a published design is updated,
 * while a new copy of it stays private.
 */
export async function publishDesign(
  design: DesignDocument,
  choice: AdminChoice,
  isCopy: boolean,
  host: Pick<FlowHost, 'showMessage'>,
): Promise<void> {
  const { collectionId = isCopy ? undefined : choice.published?.collectionId } = choice
  if (!isCurrentUserAdmin() || !design.id || collectionId === undefined || (collectionId === null && isCopy))
    return
  try {
    if (collectionId === null) await unpublish(design.id)
    else await publish(design, { collectionId, designerId: choice.designerId || design.designerId })
    log(`Design ${design.id} is public in: ${collectionId}`)
    // Updates this device immediately.
    await syncCollections()
  } catch (error) {
    const failed = `Error ${collectionId === null ? 'removing design from' : 'adding design to'} collection: `
    logError(failed, error)
    host.showMessage(failed + errorText(error), { tone: 'red' })
  }
}
