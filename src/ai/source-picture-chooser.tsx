/*
 * Asks where the source picture comes from and returns its bytes. A dialog offers the camera, the
 * gallery and, if the caller passes one, the picture under the design. That picture is handed back
 * as it is, while the other two go through the device's picker and are scaled down. Cancelling and
 * failing both end in null, so callers need no error handling for the picker.
 */
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import PhotoCamera from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibrary from '@mui/icons-material/PhotoLibraryOutlined'
import type { PictureSource } from '../platform/device/pick-file'
import { pickImageBytes } from '../platform/device/pick-picture'
import { log, logError } from '../platform/log'
import { translateKey } from '../ui/language/language'
import { type Choice, choose } from '../ui/messages/choose'
import { showErrorMessage } from '../ui/messages/messages'

type Picture = Uint8Array<ArrayBuffer>

/**
 * The keys are the possible answers of the dialog, and they also form the translation keys below.
 */
const icons = {
  tracing_image: <ImageOutlined />,
  camera: <PhotoCamera />,
  gallery: <PhotoLibrary />,
}

/**
 * The type parameter keeps the exact answer, so the result of the dialog can be told apart by
 * type. 'camera' reads 'ai_source.camera_title' and 'ai_source.camera_desc'.
 */
const choice = <Answer extends keyof typeof icons>(answer: Answer): Choice<Answer> => ({
  answer,
  icon: icons[answer],
  label: translateKey(`ai_source.${answer}_title`),
  text: translateKey(`ai_source.${answer}_desc`),
})

/** Asks for the picture that the image model starts from. Resolves to null when cancelled. */
export async function showAiImageSourceChooser(tracingImage: Picture | null = null): Promise<Picture | null> {
  const source = await choose({
    title: translateKey('ai_source.title'),
    text: translateKey('ai_source.subtitle'),
    choices: [...(tracingImage ? [choice('tracing_image')] : []), choice('camera'), choice('gallery')],
  })
  if (!source) return null
  // 'tracing_image' is offered just when there is such a picture, so this branch does not return
  // null.
  return source === 'tracing_image' ? tracingImage : pickAiSourceImage(source)
}

async function pickAiSourceImage(source: PictureSource): Promise<Picture | null> {
  try {
    const picture = await pickImageBytes(source, { longest: 2048, quality: 0.9 })
    if (picture) log(`[AI_IMAGE_SOURCE] Image selected: ${picture.length} bytes`)
    // May be null without an error; then nothing is logged or shown.
    return picture
  } catch (error) {
    logError('[AI_IMAGE_SOURCE] Error picking image: ', error)
    showErrorMessage(translateKey('ai_source.picker_error'))
    return null
  }
}
