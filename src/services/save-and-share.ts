import { printFile } from '../platform/device/print-file'
import { type NamedFile, saveFile, saveFileAs } from '../platform/device/save-file'
import { canShareFiles, hasRecentTap, share } from '../platform/device/share'
import { logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import type { MessageOptions } from '../ui/messages/messages'

interface SharedImage {
  /** Without the file extension. */
  readonly name: string
  readonly png: Uint8Array<ArrayBuffer>
  readonly title: string
  readonly text: string
}

export interface ShareHost {
  showMessage(text: string, options?: MessageOptions): void
  /** Browsers only allow sharing right after a tap. If too much time has passed, the user is asked for another one. */
  askForTap(): Promise<boolean>
}

/** Saves a picture on the device, then opens the share sheet if the browser has one. */
export async function saveImageAndShare(image: SharedImage, host: ShareHost): Promise<void> {
  const file = { name: `${image.name}.png`, type: 'image/png', bytes: image.png }
  saveFile(file)
  host.showMessage(translateKey('export.saved_to_device'), { tone: 'green' })
  if (!canShareFiles()) return
  if (!hasRecentTap() && !(await host.askForTap())) return
  const outcome = await share({ file, title: image.title, text: image.text })
  if (outcome === 'unavailable') {
    host.showMessage(`Share dialog unavailable. ${image.name} saved successfully.`, { tone: 'red' })
  }
}

export const exportActions = ['save', 'print', 'share'] as const
export type ExportAction = (typeof exportActions)[number]

interface ExportHost extends ShareHost {
  /** Undefined when the user cancelled. */
  chooseAction(): Promise<ExportAction | undefined>
}

/** Lets the user save, print or share a finished document. */
export async function saveAndShareFile(
  file: NamedFile,
  { title, text }: Pick<SharedImage, 'title' | 'text'>,
  host: ExportHost,
): Promise<void> {
  const action = await host.chooseAction()
  const fail = (message: string) => host.showMessage(message, { tone: 'red' })
  if (action === 'save') {
    try {
      if (await saveFileAs(file)) host.showMessage(translateKey('export.saved_to_device'), { tone: 'green' })
    } catch (error) {
      logError('[SAVE_SHARE_SERVICE] Save-to-device failed: ', error)
      fail('Save failed. Please try again.')
    }
  }
  if (action === 'print' && !(await printFile(file))) fail('Print failed. Please try again.')
  if (action === 'share' && (await share({ file, title, text })) === 'unavailable') {
    try {
      saveFile(file)
      fail(`Share dialog unavailable. ${file.name.replace(/\.\w+$/, '')} saved successfully.`)
    } catch (error) {
      logError('[SAVE_SHARE_SERVICE] Share failed: ', error)
      fail('Failed to share content.')
    }
  }
}
