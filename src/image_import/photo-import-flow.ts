import { setTracingImageFromBytes, setTracingImageLocked } from '../editor/state/tracing-image'
import { autoAlignTracingImage } from '../editor/view/auto-align'
import { PictureTooLarge } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import { showErrorMessage } from '../ui/messages/messages'
import type { GuidedTransferOutcome } from './guided-transfer-state'
import type { ImageEditorOptions, ImageEditorResult } from './image_editor/image-editor-state'
import type { PhotoPart } from './image_editor/picture-transform'
import { type OpenPhoto, openPhoto, photoBytes } from './photo-worker'

/** What the flow asks the user. */
export interface PhotoDialogs {
  readonly editImage: (options: ImageEditorOptions) => Promise<ImageEditorResult | undefined>
  readonly makePattern: (photo: OpenPhoto, part: PhotoPart) => Promise<GuidedTransferOutcome>
}

/**
 * From a picture file to a pattern in the open design, or a photograph to trace. Back and forth between cutting and
 * trying out, as the user likes. Tells whether anything came of it.
 */
export async function workOnPhoto(
  file: Blob,
  { editImage, makePattern }: PhotoDialogs,
  canTransfer: boolean,
): Promise<boolean> {
  const photo = await openOrTell(file)
  if (!photo) return false
  try {
    let saved: ImageEditorResult['state'] | null = null
    for (;;) {
      const result = await editImage({ photo, saved, canTransfer })
      if (!result) return false
      saved = result.state
      const { part } = saved
      if (result.choice === 'useAsTracing') {
        setTracingImageFromBytes(await photoBytes(photo, part))
        return true
      }
      const outcome = await makePattern(photo, part)
      if (outcome === 'importedGridAndImage') await layUnderPattern(photo, part)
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

async function openOrTell(file: Blob): Promise<OpenPhoto | null> {
  try {
    return await openPhoto(file)
  } catch (error) {
    logError('❌ Error picking image: ', error)
    const text = error instanceof PictureTooLarge ? 'too_large' : 'failed_decode'
    showErrorMessage(translateKey(`image_editor.${text}`))
    return null
  }
}

/** Every bead lies on the part of the photograph that it was made of, and can be painted at once. */
async function layUnderPattern(photo: OpenPhoto, part: PhotoPart): Promise<void> {
  setTracingImageFromBytes(await photoBytes(photo, part))
  setTracingImageLocked(true)
  autoAlignTracingImage()
}
