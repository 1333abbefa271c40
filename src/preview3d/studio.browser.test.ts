/*
 * Renders a real piece with WebGL in a browser and reads the pixels back, so materials, lights and
 * capture are tested together. It also checks that a capture leaves the on-screen size untouched,
 * that disposing gives up the context, and how the capture size follows from the view.
 */
import { expect, test } from 'vitest'
import { blueOf, greenOf, redOf } from '../basics/argb'
import { filledGrid } from '../basics/grid'
import { pieceOf } from '../stitch/piece'
import { initialCameraPose, noInsets } from './camera-pose'
import { captureScene, captureSize } from './capture-scene'
import { firstViewOf, pieceInSpace } from './piece-in-space'
import { Studio } from './studio'

const screen = { width: 200, height: 100, pixelRatio: 1, insets: noInsets }

function studioWith(colour: number) {
  const piece = pieceOf(filledGrid(6, 6, colour))
  const placed = pieceInSpace(piece)
  const studio = new Studio(document.createElement('canvas'))
  studio.show(placed)
  studio.resize(screen)
  studio.placeCamera(initialCameraPose(placed, firstViewOf(piece).shape, screen, noInsets))
  return studio
}

test('a picture of the piece shows its colours, and leaves the screen as it was', async () => {
  const colour = 0xff147dcb
  const studio = studioWith(colour)
  const picture = await createImageBitmap(
    new Blob([await captureScene(studio, { width: 1024, height: 1024 })]),
  )
  expect([picture.width, picture.height]).toEqual([1024, 1024])
  const canvas = new OffscreenCanvas(1024, 1024).getContext('2d')!
  canvas.drawImage(picture, 0, 0)
  // The middle 300 × 300 pixels, since (1024 − 300) / 2 = 362.
  const { data } = canvas.getImageData(362, 362, 300, 300)
  // Each channel has 90,000 values, and typed arrays sort by number, so index 45,000 is the
  // median. Highlights and gaps between beads hardly move it.
  const median = [0, 1, 2].map((channel) => data.filter((_, i) => i % 4 === channel).toSorted()[45_000])
  for (const [channel, expected] of [redOf(colour), greenOf(colour), blueOf(colour)].entries()) {
    // Light and reflections shift the colour, so only a rough match is expected.
    expect(Math.abs(median[channel] - expected)).toBeLessThan(45)
  }
  expect(studio.screen).toEqual(screen)
  // 200 / 100. The square capture would have left 1.
  expect(studio.camera.aspect).toBe(2)

  studio.dispose()
  // Browsers allow few WebGL contexts, and drop the oldest one even if it is still in use.
  expect(studio.renderer.getContext().isContextLost()).toBe(true)
})

// The longer side becomes 2048 and the proportions stay.
test.each([
  [1000, 500, 2048, 1024],
  [400, 800, 1024, 2048],
])('a view of %i × %i becomes a picture of %i × %i', (width, height, wide, high) => {
  expect(captureSize({ width, height })).toEqual({ width: wide, height: high })
})
