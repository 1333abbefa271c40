import { printFile } from '../platform/device/print-file'
import { type NamedFile, saveFile, saveFileAs } from '../platform/device/save-file'
import { canShareFiles, isTapFresh, share } from '../platform/device/share'
import { logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import type { MessageOptions } from '../ui/messages/messages'

interface SharedImage {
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

export const exportActions = ['save', 'print', 'share'] as const
export type ExportAction = (typeof exportActions)[number]

interface ExportHost extends ShareHost {
  /** Undefined when the user turned back. */
  chooseAction(): Promise<ExportAction | undefined>
}

/** Lets the user decide what becomes of a finished document. */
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
