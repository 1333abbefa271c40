/*
 * Checks in a real browser that an upright screen does not cut off the piece. Each test fills a
 * grid with one blue and counts the blue pixels in the leftmost column of the picture, so 0 means
 * that the piece does not reach that edge.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { pieceOf } from '../stitch/piece'
import { noInsets } from './camera-pose'
import { firstViewOf } from './piece-in-space'
import { PieceViewer } from './piece-viewer'

/** The number of pixels at the left edge of a picture that are much more blue than red. */
async function blueAtEdge(png: Uint8Array<ArrayBuffer>): Promise<number> {
  const picture = await createImageBitmap(new Blob([png]))
  const canvas = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  canvas.drawImage(picture, 0, 0)
  const { data } = canvas.getImageData(0, 0, 1, picture.height)
  // A pixel is four bytes, red, green, blue and alpha, so i % 4 === 2 picks the blue byte and i -
  // 2 the red one. The bead colour itself gives 203 - 20 = 183, far above 60.
  return data.filter((_, i) => i % 4 === 2 && data[i] - data[i - 2] > 60).length
}

test('a phone that is turned goes on showing the whole piece', async () => {
  const piece = pieceOf(filledGrid(12, 15, 0xff147dcb))
  const viewer = new PieceViewer(document.createElement('canvas'), piece)
  viewer.resize({ width: 400, height: 200 }, noInsets)
  await viewer.start(firstViewOf(piece))
  // The turn comes after the start, so resize has to move the camera back; show does not place it
  // anew.
  viewer.resize({ width: 200, height: 400 }, noInsets)
  expect(await blueAtEdge(await viewer.capture())).toBe(0)
  viewer.dispose()
})

test('an image model gets the whole piece from an upright phone', async () => {
  const strip = pieceOf(filledGrid(40, 15, 0xff147dcb))
  const viewer = new PieceViewer(document.createElement('canvas'), strip)
  viewer.resize({ width: 200, height: 400 }, noInsets)
  await viewer.start(firstViewOf(strip))
  const { picture, sizeCm } = await viewer.captureWholePiece()
  expect(await blueAtEdge(picture)).toBe(0)
  expect(sizeCm.width).toBeLessThan(sizeCm.height)
  viewer.dispose()
})
