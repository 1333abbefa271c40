/*
 * Runs one capture from picture to share sheet while the host shows that it is busy. The watermark
 * is added before the image is handed on for saving.
 */
import { logError } from '../platform/log'
import { type ShareHost, saveImageAndShare } from '../services/save-and-share'
import { addWatermark } from '../services/watermark'
import type { FlowHost } from '../ui/flow-host'
import { translateKey } from '../ui/language/language'

/** Takes a picture of the piece, adds the watermark, saves it and opens the share sheet. */
export async function shareCapture(
  capture: () => Promise<Uint8Array<ArrayBuffer>>,
  host: FlowHost & ShareHost,
  now = Date.now(),
): Promise<void> {
  host.setBusy(true)
  try {
    const png = await addWatermark(await capture())
    await saveImageAndShare(
      {
        name: `orvane_3d_preview_${now}`,
        png,
        title: translateKey('viewer_3d.share_title'),
        text: translateKey('viewer_3d.share_text'),
      },
      host,
    )
  } catch (error) {
    // The error ends here as a message, so the returned promise still resolves and callers learn
    // nothing of the failure.
    logError('The piece could not be captured: ', error)
    host.showMessage(translateKey('viewer_3d.capture_failed'), { tone: 'red' })
  } finally {
    // Runs after failures too, otherwise the buttons would stay blocked.
    host.setBusy(false)
  }
}
