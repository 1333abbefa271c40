import { runInBackground } from './background-task'
import { type PictureSource, pickPictureFile } from './pick-file'
import type { ScaleRequest } from './picture-codec'
import ScaleWorker from './scale-picture.worker?worker'

/** A photograph of the user's as a JPEG file of bounded size, or null when they turned back. */
export async function pickImageBytes(
  source: PictureSource,
  scale: Omit<ScaleRequest, 'file'>,
): Promise<Uint8Array<ArrayBuffer> | null> {
  const file = await pickPictureFile(source)
  return file && scalePicture({ file, ...scale })
}

/** Fails when the file is no picture that this browser can read. */
export const scalePicture = (request: ScaleRequest) =>
  runInBackground<ScaleRequest, Uint8Array<ArrayBuffer>>(ScaleWorker, request)
