import { createStore } from '../../basics/store'
import { findBeadColors } from '../../colour/remap-grid'
import { logError } from '../../platform/log'
import { showErrorMessage } from '../../ui/messages/messages'
import { replaceColorsBatch } from './colour-edits'
import { openGrid } from './grid-store'

/** Whether beads are being looked for. */
export const refreshingColours = createStore<boolean>(false)

/** Gives every bead whose colour no maker sells the Delica that looks most like it. */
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
