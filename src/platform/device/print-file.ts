import { isAppleTouch } from './device-information'
import { asFile, type NamedFile } from './save-file'

/** How long to wait until the browser shows the document. */
const timeoutMs = 5000

/**
 * Most phones open documents in another application, which can print them. iPhones and iPads also show them in a page,
 * but would only print the first sheet.
 */
export const canPrintFiles = () => navigator.pdfViewerEnabled && !isAppleTouch()

/** Opens the browser's print window for a document. Returns false when the browser cannot show such files in a page. */
export async function printFile(file: NamedFile): Promise<boolean> {
  if (!canPrintFiles()) return false
  const address = URL.createObjectURL(asFile(file))
  const frame = document.createElement('iframe')
  frame.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden'
  frame.src = address
  const loaded = new Promise<boolean>((resolve) => {
    frame.onload = () => resolve(true)
    setTimeout(() => resolve(false), timeoutMs)
  })
  document.body.append(frame)
  const isLoaded = await loaded
  if (isLoaded) frame.contentWindow?.print()
  // Some browsers return before they have printed. Without the frame they would print nothing.
  setTimeout(() => {
    frame.remove()
    URL.revokeObjectURL(address)
  }, 60_000)
  return isLoaded
}
