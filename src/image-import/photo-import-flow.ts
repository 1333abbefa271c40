import { opaqueWhite } from '../basics/argb'
import { usedGridColours } from '../colour/used-colours'
import {
  setTracingImageFromBytes,
  setTracingImageLocked,
  toggleGridOpacity,
} from '../editor/state/tracing-image'
import { currentWork } from '../editor/state/working-state'
import { autoAlignTracingImage } from '../editor/view/auto-align'
import { PictureTooLarge } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import { showErrorMessage } from '../ui/messages/messages'
import type { GuidedTransferOutcome } from './guided-transfer-state'
import type { ImageEditorOptions, ImageEditorResult } from './image-editor/image-editor-state'
import type { PhotoPart } from './image-editor/picture-transform'
import { type OpenPhoto, openPhoto, photoBytes } from './open-photo'

/** The dialogs that the flow needs. */
export interface PhotoDialogs {
  readonly editImage: (options: ImageEditorOptions) => Promise<ImageEditorResult | undefined>
  readonly makePattern: (photo: OpenPhoto, part: PhotoPart) => Promise<GuidedTransferOutcome>
  /** Returns the function that hides it. */
  readonly showProgress: (text: string) => () => void
}

/**
 * Turns a picture file into a pattern or a tracing photograph. The user can go back and forth between cropping and the
 * preview. Resolves to false when nothing was imported.
 */
export async function importPhoto(
  file: Blob,
  { editImage, makePattern, showProgress }: PhotoDialogs,
  canTransfer: boolean,
): Promise<boolean> {
  const whileWaiting = async <Result>(work: Promise<Result>): Promise<Result> => {
    const hide = showProgress(translateKey('image_editor.reading'))
    return work.finally(hide)
  }
  const photo = await whileWaiting(openOrShowError(file))
  if (!photo) return false
  try {
    let saved: ImageEditorResult['state'] | null = null
    for (;;) {
      const result = await editImage({ photo, saved, canTransfer })
      if (!result) return false
      saved = result.state
      const { part } = saved
      if (result.choice === 'useAsTracing') {
        setTracingImageFromBytes(await whileWaiting(photoBytes(photo, part)))
        if (isWhiteGrid()) toggleGridOpacity()
        return true
      }
      const outcome = await makePattern(photo, part)
      if (outcome === 'importedGridAndImage') await whileWaiting(placeBehindPattern(photo, part))
      if (outcome !== 'backToEditor') return outcome !== 'cancelled'
    }
  } catch (error) {
    logError('Image commit failed: ', error)
    showErrorMessage(`Failed to process image: ${error instanceof Error ? error.message : error}`)
    return false
  } finally {
    photo.picture.close()
  }
}

/** True when there are only white beads, as in a new grid. They would hide the photograph. */
function isWhiteGrid(): boolean {
  const work = currentWork()
  const colours = work ? usedGridColours(work.grid) : [opaqueWhite]
  return colours.length === 1 && colours[0] === opaqueWhite
}

async function openOrShowError(file: Blob): Promise<OpenPhoto | null> {
  try {
    return await openPhoto(file)
  } catch (error) {
    logError('❌ Error picking image: ', error)
    const text = error instanceof PictureTooLarge ? 'too_large' : 'failed_decode'
    showErrorMessage(translateKey(`image_editor.${text}`))
    return null
  }
}

/** Puts the photograph behind the pattern, aligned with the beads, and locks it, so that the user can paint at once. */
async function placeBehindPattern(photo: OpenPhoto, part: PhotoPart): Promise<void> {
  setTracingImageFromBytes(await photoBytes(photo, part))
  setTracingImageLocked(true)
  autoAlignTracingImage()
}
