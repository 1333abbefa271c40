/** The picture on a canvas as a PNG file. */
export async function encodePng(canvas: OffscreenCanvas): Promise<Uint8Array> {
  const file = await canvas.convertToBlob({ type: 'image/png' })
  return new Uint8Array(await file.arrayBuffer())
}

/** Any picture that the browser can show, as a PNG file. Of an animation the first frame. */
export async function convertToPng(file: Blob): Promise<Uint8Array> {
  const picture = await createImageBitmap(file)
  const canvas = new OffscreenCanvas(picture.width, picture.height)
  canvas.getContext('2d')!.drawImage(picture, 0, 0)
  picture.close()
  return encodePng(canvas)
}
