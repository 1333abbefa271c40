import { logError } from '../log'
import { asFile, type NamedFile } from './save-file'

interface Shared {
  readonly file?: NamedFile
  readonly title?: string
  readonly text?: string
}

export type ShareOutcome = 'shared' | 'cancelled' | 'unavailable'

/** Opens the device's share sheet for a file or a text. Must be called while a tap is handled. */
export async function share({ file, ...words }: Shared): Promise<ShareOutcome> {
  const content: ShareData = { ...words, ...(file && { files: [asFile(file)] }) }
  if (!navigator.canShare?.(content)) return 'unavailable'
  try {
    await navigator.share(content)
    return 'shared'
  } catch (error) {
    if ((error as Error).name === 'AbortError') return 'cancelled'
    logError('Sharing failed: ', error)
    return 'unavailable'
  }
}

export const canShareFiles = () =>
  navigator.canShare?.({ files: [new File([], 'a.pdf', { type: 'application/pdf' })] }) ?? false

/** True shortly after a tap. Only then do browsers open the share sheet. */
export const hasRecentTap = () => navigator.userActivation?.isActive ?? true
