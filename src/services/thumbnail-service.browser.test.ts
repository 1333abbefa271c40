import { expect, test } from 'vitest'
import { newDesignDocument } from '../model/design-document'
import { filledGrid, type Grid, mapCells } from '../model/grid'
import { generateHighResThumbnailForPDF, patternPictureSize } from './pattern-picture'
import { generateAndSaveThumbnail, getThumbnail } from './thumbnail-service'

const [red, black, white] = [0xffff0000, 0xff000000, 0xffffffff]

const design = (grid: Grid) =>
  newDesignDocument({ id: 'rose', name: 'Rose', grid, stitchStyle: 'loom', createdAt: new Date() })

async function pixelsOf(png: Uint8Array | null) {
  const picture = await createImageBitmap(new Blob([png as BlobPart]))
  const canvas = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  canvas.drawImage(picture, 0, 0)
  const at = (x: number, y: number) => [...canvas.getImageData(x, y, 1, 1).data]
  return { size: [picture.width, picture.height], at }
}

test('a design is drawn on a clear ground and kept', async () => {
  expect(await getThumbnail('rose')).toBeNull()
  expect(await generateAndSaveThumbnail(design(filledGrid(1, 1, red)))).toBe(true)
  const { size, at } = await pixelsOf(await getThumbnail('rose'))
  expect([size, at(150, 150), at(5, 5)]).toEqual([
    [300, 300],
    [255, 0, 0, 255],
    [0, 0, 0, 0],
  ])
})

test('beads smaller than a pixel mix, as they do from afar', async () => {
  const chequered = mapCells(filledGrid(300, 300), (_, row, column) => ((row + column) % 2 ? black : white))
  await generateAndSaveThumbnail(design(chequered))
  const { at } = await pixelsOf(await getThumbnail('rose'))
  const [grey, , , alpha] = at(150, 150)
  expect(alpha).toBe(255)
  expect(grey).toBeGreaterThan(60)
  expect(grey).toBeLessThan(195)
})

test('a printed picture has the shape of its pattern', async () => {
  const narrow = design(filledGrid(80, 10, red))
  expect(patternPictureSize(narrow)).toEqual({ width: 400, height: 1600 })
  expect((await pixelsOf(await generateHighResThumbnailForPDF(narrow))).size).toEqual([400, 1600])
})
