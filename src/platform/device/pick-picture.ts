import { runInBackground } from './background-task'
import { type PictureSource, pickPictureFile } from './pick-file'
import type { ScaleRequest } from './picture-codec'
import ScaleWorker from './scale-picture.worker?worker'

/** Asks for a photograph and returns it as a JPEG file of limited size. Null when the user cancels. */
export async function pickImageBytes(
  source: PictureSource,
  scale: Omit<ScaleRequest, 'file'>,
): Promise<Uint8Array<ArrayBuffer> | null> {
  const file = await pickPictureFile(source)
  return file && scalePicture({ file, ...scale })
}

/** Rejects when the browser cannot read the file as a picture. */
export const scalePicture = (request: ScaleRequest) =>
  runInBackground<ScaleRequest, Uint8Array<ArrayBuffer>>(ScaleWorker, request)
