import { BackgroundSession, runInBackground } from '../platform/device/background-task'
import { scalePicture } from '../platform/device/pick-picture'
import {
  canDecode,
  canShrink,
  decodeShrunk,
  fitsMemory,
  PictureTooLarge,
  pictureSize,
} from '../platform/device/picture-codec'
import { isUntouched, type PhotoPart, wholePhoto } from './image-editor/picture-transform'
import PhotoWorker from './photo.worker?worker'
import type { ConversionRequest, PatternSamplingResult } from './photo-conversion'
import type { Photo, PhotoRequest } from './photo-reading'

/** The photograph that the user works on, with a smaller version for display. */
export interface OpenPhoto extends Photo {
  readonly picture: ImageBitmap
}

/** Throws when the file is not a picture or is too large for the device. */
export async function openPhoto(file: Blob): Promise<OpenPhoto> {
  const photo = await readablePhoto(file)
  const request: PhotoRequest = { photo, part: wholePhoto(photo.size), use: 'screen' }
  return { ...photo, picture: await runInBackground<PhotoRequest, ImageBitmap>(PhotoWorker, request) }
}

/** Creates a smaller version when the browser cannot decode a large photograph in the background. */
async function readablePhoto(file: Blob): Promise<Photo> {
  const size = await pictureSize(file)
  if (canDecode(file, size)) return { file, size }
  if (!canShrink(file, size)) throw new PictureTooLarge()
  const picture = await decodeShrunk(file, size)
  const { width, height } = picture
  const bytes = await scalePicture({ file: picture, longest: Math.max(width, height), quality: 0.95 })
  return { file: new Blob([bytes], { type: 'image/jpeg' }), size: { width, height } }
}

/**
 * The part as a picture file. Returns the original file when nothing was changed and it is not too large for memory.
 */
export async function photoBytes({ file, size }: Photo, part: PhotoPart): Promise<Uint8Array<ArrayBuffer>> {
  if (isUntouched(part, size) && fitsMemory(size)) return new Uint8Array(await file.arrayBuffer())
  return runInBackground<PhotoRequest, Uint8Array<ArrayBuffer>>(PhotoWorker, {
    photo: { file, size },
    part,
    use: 'file',
  })
}

/** Converts a part of a photograph to beads, as often as needed until it is closed. */
export interface PhotoConverter {
  readonly convert: (request: ConversionRequest) => Promise<PatternSamplingResult>
  readonly close: () => void
}

export function openPhotoConverter({ file, size }: Photo, part: PhotoPart): PhotoConverter {
  const session = new BackgroundSession<PhotoRequest | ConversionRequest, PatternSamplingResult>(PhotoWorker)
  const photoLoading = session.ask({ photo: { file, size }, part, use: 'beads' })
  photoLoading.catch(() => {}) // `convert` reports the error
  return {
    convert: async (request) => {
      await photoLoading
      return session.ask(request)
    },
    close: () => session.close(),
  }
}
