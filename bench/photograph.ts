/*
 * Times the conversion of a large photograph into a bead pattern, using a picture it draws itself.
 * The photograph, the piece and the places of its beads are ready before the clock starts. One
 * converter then does the same conversion twice, so the two times show what it saves by staying
 * open.
 */
import { filledGrid } from '../src/basics/grid'
import { registerBuiltInBeadColours } from '../src/colour/colour-database'
import { sourceColours } from '../src/colour/colour-sources'
import { canvasGeometry } from '../src/editor/view/canvas-geometry'
import { wholePhoto } from '../src/image-import/image-editor/picture-transform'
import { openPhotoConverter } from '../src/image-import/open-photo'
import { beadSpots } from '../src/image-import/photo-sampling'
import { layoutOf, pieceOf } from '../src/stitch/piece'

/**
 * In milliseconds, for turning a photograph of 12 megapixels into a pattern of 300 × 300 beads, the first and the
 * second time.
 */
export async function timePhotograph(): Promise<number[]> {
  await registerBuiltInBeadColours()
  const photo = { file: await drawPhotograph(4000, 3000), size: { width: 4000, height: 3000 } }
  const piece = pieceOf(filledGrid(300, 300), { style: 'peyote' })
  const { places } = canvasGeometry({ ...piece, layout: layoutOf(piece), starLens: null }, 0)
  const { width, height } = places.size

  let start = performance.now()
  // Opened after the clock has started, so the first time includes it. The second covers only
  // another conversion.
  const converter = openPhotoConverter(photo, wholePhoto(photo.size))
  const times: number[] = []
  for (let turn = 0; turn < 2; turn++) {
    await converter.convert({
      rows: 300,
      columns: 300,
      spots: beadSpots(places, 300),
      toPhoto: [1 / width, 0, 0, 1 / height, 0, 0],
      targetColorCount: 50,
      palette: Uint32Array.from(sourceColours('miyuki'), ({ colour }) => colour),
      algorithm: 'accurate',
    })
    times.push(performance.now() - start)
    start = performance.now()
  }
  converter.close()
  return times
}

/** Draws soft colours, like those of a camera. */
function drawPhotograph(width: number, height: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  for (let spot = 0; spot < 3000; spot++) {
    // The remainders scatter the spots without chance, so each run gets the same picture. Spot 1
    // lies at 7919 % 4000 = 3919 and 104729 % 3000 = 2729.
    const [x, y] = [(spot * 7919) % width, (spot * 104729) % height]
    const radius = 40 + ((spot * 31) % 400)
    const soft = context.createRadialGradient(x, y, 0, x, y, radius)
    soft.addColorStop(0, `hsl(${(x / width) * 200 + (spot % 40)} ${30 + (spot % 50)}% ${20 + (spot % 65)}%)`)
    soft.addColorStop(1, 'transparent')
    context.fillStyle = soft
    // The square just encloses the circle, and the gradient is transparent from the radius
    // outwards, so no corners show.
    context.fillRect(x - radius, y - radius, 2 * radius, 2 * radius)
  }
  return canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
}
