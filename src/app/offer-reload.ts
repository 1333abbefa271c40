import { serverIsThere, watchMissingParts } from '../platform/device/missing-parts'
import { reloadPage } from '../platform/device/page-life'
import { translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'

let isWaiting = false

/** Without a connection, or after a new version took the place of this one, a tap may ask for what isn't there. */
export function offerReload(): void {
  watchMissingParts(async () => {
    showMessage(translateKey('app.part_not_loaded'), { tone: 'red', seconds: 5 })
    if (isWaiting) return
    isWaiting = true
    await serverIsThere()
    isWaiting = false
    showMessage(translateKey('app.part_not_loaded'), {
      tone: 'red',
      seconds: 15,
      action: { label: translateKey('app.load_anew'), run: reloadPage },
    })
  })
}
