/*
 * Renders the open piece as a PNG, passes it on to be saved as a file, and tells the user in
 * messages that the work has begun and how it ended.
 */
import { openPiece } from '../editor/state/open-piece'
import { saveFile } from '../platform/device/save-file'
import { errorText, logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import { showErrorMessage, showMessage, showSuccessMessage } from '../ui/messages/messages'
import { restingViewOf } from './piece-in-space'
import { pictureOfPiece } from './piece-picture'

/** Saves a large 3-D picture of the open design lying on a table. The viewer need not be open. */
export async function saveBackgroundScreenshot(now = Date.now()): Promise<void> {
  showMessage(translateKey('viewer_3d.loading'), { tone: 'blue' })
  try {
    // Read inside the `try`, so that a failure here, like a failed picture, is logged and shown
    // instead of reaching the caller.
    const piece = openPiece()
    const name = `bg_screenshot_${now}.png`
    saveFile({ name, type: 'image/png', bytes: await pictureOfPiece(piece, restingViewOf(piece)) })
    showSuccessMessage(`${translateKey('export.saved_to_device')}\n${name}`)
  } catch (error) {
    logError('The design could not be captured: ', error)
    showErrorMessage(`${translateKey('viewer_3d.capture_failed')}: ${errorText(error)}`)
  }
}
