/*
 * Logs the click and opens the address, with an error message if that fails. Logging is not
 * awaited, so it cannot delay the opening, and the click is logged even when opening fails.
 */
import { openExternalLink } from '../../platform/device/open-link'
import { logAnalyticsEvent } from '../../services/analytics'
import { showErrorMessage } from '../../ui/messages/messages'
import type { CollectionModel } from './collections-repository'

/** Opens the link of a collection's description. */
export function openCollectionLink({ id, name }: CollectionModel, url: string): void {
  void logAnalyticsEvent('collection_link_clicked', { collection_id: id, collection_name: name, url })
  if (!openExternalLink(url)) showErrorMessage('Could not open link')
}
