import { createStore } from '../../basics/store'
import { findBeadColors } from '../../colour/remap-grid'
import { logError } from '../../platform/log'
import { showErrorMessage } from '../../ui/messages/messages'
import { replaceColorsBatch } from './colour-edits'
import { openGrid } from './grid-store'

/** True while the search is running. */
export const refreshingColours = createStore<boolean>(false)

/** Replaces every colour that is not in a bead catalogue by the most similar Delica. */
export async function refreshColors(): Promise<void> {
  if (refreshingColours.getState()) return
  refreshingColours.setState(true)
  try {
    replaceColorsBatch(await findBeadColors(openGrid()))
  } catch (error) {
    logError('Error refreshing colors: ', error)
    showErrorMessage('Failed to refresh colors.')
  } finally {
    refreshingColours.setState(false)
  }
}
