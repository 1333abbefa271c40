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

/** A photograph that the user works on, and a smaller picture of it to show. */
export interface OpenPhoto extends Photo {
  readonly picture: ImageBitmap
}

/** Fails when the file is no picture, or too large for the device. */
export async function openPhoto(file: Blob): Promise<OpenPhoto> {
  const photo = await readablePhoto(file)
  const request: PhotoRequest = { photo, part: wholePhoto(photo.size), use: 'screen' }
  return { ...photo, picture: await runInBackground<PhotoRequest, ImageBitmap>(PhotoWorker, request) }
}

/** Browsers that cannot read a large photograph in the background get a smaller one. */
async function readablePhoto(file: Blob): Promise<Photo> {
  const size = await pictureSize(file)
  if (canDecode(file, size)) return { file, size }
  if (!canShrink(file, size)) throw new PictureTooLarge()
  const picture = await decodeShrunk(file, size)
  const { width, height } = picture
  const bytes = await scalePicture({ file: picture, longest: Math.max(width, height), quality: 0.95 })
  return { file: new Blob([bytes], { type: 'image/jpeg' }), size: { width, height } }
}

/** The part as a picture file: the very file that was picked when nothing was done to it and it is not enormous. */
export async function photoBytes({ file, size }: Photo, part: PhotoPart): Promise<Uint8Array<ArrayBuffer>> {
  if (isUntouched(part, size) && fitsMemory(size)) return new Uint8Array(await file.arrayBuffer())
  return runInBackground<PhotoRequest, Uint8Array<ArrayBuffer>>(PhotoWorker, {
    photo: { file, size },
    part,
    use: 'file',
  })
}

/** Makes beads of a part of a photograph, as often as it is asked, until it is closed. */
export interface PhotoConverter {
  readonly convert: (request: ConversionRequest) => Promise<PatternSamplingResult>
  readonly close: () => void
}

export function openPhotoConverter({ file, size }: Photo, part: PhotoPart): PhotoConverter {
  const session = new BackgroundSession<PhotoRequest | ConversionRequest, PatternSamplingResult>(PhotoWorker)
  const isRead = session.ask({ photo: { file, size }, part, use: 'beads' })
  isRead.catch(() => {}) // told to those who ask for beads
  return {
    convert: async (request) => {
      await isRead
      return session.ask(request)
    },
    close: () => session.close(),
  }
}
