import { saveFile } from '../platform/device/save-file'
import { canShareFiles, isTapFresh, share } from '../platform/device/share'
import { translateKey } from '../ui/language/language'
import type { MessageOptions } from '../ui/messages/messages'

export interface SharedImage {
  /** Without its ending. */
  readonly name: string
  readonly png: Uint8Array<ArrayBuffer>
  readonly title: string
  readonly text: string
}

export interface ShareHost {
  showMessage(text: string, options?: MessageOptions): void
  /** Browsers share only right after a tap. When that was too long ago, the user is asked for another one. */
  askForTap(): Promise<boolean>
}

/** Puts a picture onto the device, then offers it to other applications where the browser can. */
export async function saveImageAndShare(image: SharedImage, host: ShareHost): Promise<void> {
  const file = { name: `${image.name}.png`, type: 'image/png', bytes: image.png }
  saveFile(file)
  host.showMessage(translateKey('export.saved_to_device'), { tone: 'green' })
  if (!canShareFiles()) return
  if (!isTapFresh() && !(await host.askForTap())) return
  const outcome = await share({ file, title: image.title, text: image.text })
  if (outcome === 'unavailable') {
    host.showMessage(`Share dialog unavailable. ${image.name} saved successfully.`, { tone: 'red' })
  }
}
