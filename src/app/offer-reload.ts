import { waitForServer, watchMissingScripts } from '../platform/device/missing-scripts'
import { reloadPage } from '../platform/device/page-life'
import { translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'

let isWaiting = false

/**
 * Offers a reload when a script of the application cannot be loaded: because the device is offline, or because a new
 * version has replaced this one on the server.
 */
export function offerReload(): void {
  watchMissingScripts(async () => {
    showMessage(translateKey('app.part_not_loaded'), { tone: 'red', seconds: 5 })
    if (isWaiting) return
    isWaiting = true
    await waitForServer()
    isWaiting = false
    showMessage(translateKey('app.part_not_loaded'), {
      tone: 'red',
      seconds: 15,
      action: { label: translateKey('app.load_anew'), run: reloadPage },
    })
  })
}
