import { opaqueWhite } from '../basics/argb'
import { usedGridColours } from '../colour/used-colours'
import {
  setTracingImageFromBytes,
  setTracingImageLocked,
  toggleGridOpacity,
} from '../editor/state/tracing-image'
import { presentWork } from '../editor/state/working-state'
import { autoAlignTracingImage } from '../editor/view/auto-align'
import { PictureTooLarge } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import { showErrorMessage } from '../ui/messages/messages'
import type { GuidedTransferOutcome } from './guided-transfer-state'
import type { ImageEditorOptions, ImageEditorResult } from './image-editor/image-editor-state'
import type { PhotoPart } from './image-editor/picture-transform'
import { type OpenPhoto, openPhoto, photoBytes } from './open-photo'

/** What the flow asks the user. */
export interface PhotoDialogs {
  readonly editImage: (options: ImageEditorOptions) => Promise<ImageEditorResult | undefined>
  readonly makePattern: (photo: OpenPhoto, part: PhotoPart) => Promise<GuidedTransferOutcome>
  /** The answer ends it. */
  readonly showProgress: (text: string) => () => void
}

/**
 * From a picture file to a pattern, or to a photograph to trace. Back and forth between cutting and
 * trying out, as the user likes. Tells whether anything came of it.
 */
export async function workOnPhoto(
  file: Blob,
  { editImage, makePattern, showProgress }: PhotoDialogs,
  canTransfer: boolean,
): Promise<boolean> {
  const whileWaiting = async <Result>(work: Promise<Result>): Promise<Result> => {
    const hide = showProgress(translateKey('image_editor.reading'))
    return work.finally(hide)
  }
  const photo = await whileWaiting(openOrTell(file))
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
      if (outcome === 'importedGridAndImage') await whileWaiting(layUnderPattern(photo, part))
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

/** Nobody has painted yet: the white beads of a new grid would hide the photograph. */
function isWhiteGrid(): boolean {
  const work = presentWork()
  const colours = work ? usedGridColours(work.grid) : [opaqueWhite]
  return colours.length === 1 && colours[0] === opaqueWhite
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
