/*
 * Checks in a real browser how design pictures are drawn, cached and replaced by uploaded ones, by
 * decoding the results and reading single pixels. The designs share one id, so the cache can tell
 * their pictures apart only by version, which is made of the save time and the upload address.
 * Small JPEG blobs stand for uploaded and remote pictures.
 */
import { expect, test, vi } from 'vitest'
import { filledGrid, type Grid, mapCells } from '../basics/grid'
import { newDesignDocument } from '../model/design-document'
import { storeBox } from '../platform/storage/boxes'
import { pieceOf } from '../stitch/piece'
import { generateHighResThumbnailForPDF, patternPictureSize } from './pattern-picture'
import { getVersionedCachedImage } from './picture-cache'
import { getDesignImage, storedDesignImage } from './thumbnail-service'

/**
 * Alpha is in the highest byte, so 0xffff0000 is opaque red and is read back from a canvas as 255,
 * 0, 0, 255.
 */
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

test('a design is drawn on a transparent background and cached until it changes', async () => {
  const rose = design(filledGrid(1, 1, red)).with({ savedAt: 1 })
  // storedDesignImage takes the version from the stored design when none is passed, so the design
  // has to be in the box as well as in memory.
  await storeBox('designs').put('rose', rose.data)
  expect(await storedDesignImage('rose')).toBeNull()
  const { size, at } = await pixelsOf((await getDesignImage(rose)) as Uint8Array)
  expect(await storedDesignImage('rose')).not.toBeNull()
  expect([size, at(150, 150), at(5, 5)]).toEqual([
    [300, 300],
    [255, 0, 0, 255],
    [0, 0, 0, 0],
  ])
  // The cached picture still exists, but it was stored for savedAt 1 and no longer matches the
  // stored design.
  await storeBox('designs').put('rose', rose.with({ savedAt: 2 }).data)
  expect(await storedDesignImage('rose')).toBeNull()
})

test('beads smaller than a pixel are blended', async () => {
  // With 300 beads a side, a bead has at most one pixel of the 300. Plain sampling would give 0 or
  // 255 at the centre, while blending black and white gives a grey near the middle, hence the wide
  // bounds of 60 and 195.
  const chequered = mapCells(filledGrid(300, 300), (_, row, column) => ((row + column) % 2 ? black : white))
  const { at } = await pixelsOf((await getDesignImage(design(chequered))) as Uint8Array)
  const [grey, , , alpha] = at(150, 150)
  expect(alpha).toBe(255)
  expect(grey).toBeGreaterThan(60)
  expect(grey).toBeLessThan(195)
})

test('a printed picture has the shape of its pattern', async () => {
  const narrow = pieceOf(filledGrid(80, 10, red))
  expect(patternPictureSize(narrow)).toEqual({ width: 400, height: 1600 })
  expect((await pixelsOf(await generateHighResThumbnailForPDF(narrow))).size).toEqual([400, 1600])
})

/**
 * JPEG is lossy, so pure red comes back as about 254. Tests that use these files compare with that
 * or with a lower bound.
 */
const pictureFile = async (colour: string) => {
  const canvas = new OffscreenCanvas(2, 2)
  const context = canvas.getContext('2d')!
  context.fillStyle = colour
  context.fillRect(0, 0, 2, 2)
  return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg' }))
}
const redPart = async (picture: Uint8Array | string | null) =>
  (await pixelsOf(picture as Uint8Array)).at(1, 1)[0]

test('the uploaded picture is preferred, and the drawn one is the fallback', async () => {
  // The grid is black, so a high red value can only come from the uploaded picture.
  const chosen = design(filledGrid(3, 3, black)).with({ thumbnailUrl: await pictureFile('red') })
  expect(await redPart(await getDesignImage(chosen))).toBeGreaterThan(250)
  // The address leads nowhere, so getDesignImage logs the error and draws the design. The size
  // proves it: the upload was 2 pixels wide, the drawing is 300.
  const lost = chosen.with({ thumbnailUrl: 'blob:gone' })
  expect((await pixelsOf((await getDesignImage(lost)) as Uint8Array)).size).toEqual([300, 300])
})

test('a remote picture is fetched once for each revision; the old one stays when the new one cannot be fetched', async () => {
  const [red, blue] = [await pictureFile('red'), await pictureFile('blue')]
  // Both responses are fetched before fetch is replaced. The stub hands them out one by one:
  // revision 1 takes red, its repeat must come from the cache or it would use up blue, revision 2
  // takes blue, and revision 3 finds none, so blue with its red part of 0 stays.
  const files = [await fetch(red), await fetch(blue)]
  vi.stubGlobal('fetch', async () => files.shift() ?? Promise.reject(new Error('offline')))
  const redPartOf = async (revision: number) =>
    redPart(await getVersionedCachedImage('hero', 'https://shop.example/hero.png', revision))
  expect([await redPartOf(1), await redPartOf(1), await redPartOf(2), await redPartOf(3)]).toEqual([
    254, 254, 0, 0,
  ])
  vi.unstubAllGlobals()
})
