/** The picture on a canvas as a PNG file. */
export async function encodePng(canvas: OffscreenCanvas): Promise<Uint8Array> {
  const file = await canvas.convertToBlob({ type: 'image/png' })
  return new Uint8Array(await file.arrayBuffer())
}
