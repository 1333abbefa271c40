import { isAppleTouch } from './device-information'
import { asFile, type NamedFile } from './save-file'

/** Longer than this, no browser needs to show a document. In milliseconds. */
const timeoutMs = 5000

/**
 * Most phones show documents in another application, which has a print window of its own. Those of Apple show them in
 * a page, too, but would print no more than the first sheet.
 */
export const canPrintFiles = () => navigator.pdfViewerEnabled && !isAppleTouch()

/** Opens the browser's print window for a document. False where the browser cannot show such files in a page. */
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
  const isShown = await loaded
  if (isShown) frame.contentWindow?.print()
  // Some browsers print while the page goes on, and would print nothing.
  setTimeout(() => {
    frame.remove()
    URL.revokeObjectURL(address)
  }, 60_000)
  return isShown
}
