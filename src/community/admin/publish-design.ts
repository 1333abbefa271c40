import { type Publication, publish, takeBack } from '../../library/published-copies'
import type { DesignDocument } from '../../model/design-document'
import { errorText, log, logError } from '../../platform/log'
import { isCurrentUserAdmin } from '../../services/administrators'
import type { FlowHost } from '../../ui/flow-host'
import { syncCollections } from '../collections/collections-repository'

/** What an administrator decides about a design that is being saved. Undefined is what nobody has touched. */
export interface AdminChoice {
  /** Under whose name it is published. */
  readonly designerId?: string | null
  /** The collection that shows it; null for none. */
  readonly collectionId?: string | null
  /** Where it is public now, null for nowhere. Undefined until the cloud has answered. */
  readonly published?: Publication | null
}

/** `design` is the one that the dialog was opened for: a save may have made another of it. */
export const designerOf = ({ designerId, published }: AdminChoice, design: DesignDocument | null) =>
  designerId ?? published?.designerId ?? design?.designerId

/**
 * Shows a design that an administrator has just saved in a public collection, or takes it back. Where nothing was chosen, what is public
 * already goes on with the design; a copy of it stays at home.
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
    if (collectionId === null) await takeBack(design.id)
    else await publish(design, { collectionId, designerId: choice.designerId || design.designerId })
    log(`Design ${design.id} is public in: ${collectionId}`)
    // This device shows at once what the others will.
    await syncCollections()
  } catch (error) {
    const failed = `Error ${collectionId === null ? 'removing design from' : 'adding design to'} collection: `
    logError(failed, error)
    host.showMessage(failed + errorText(error), { tone: 'red' })
  }
}
