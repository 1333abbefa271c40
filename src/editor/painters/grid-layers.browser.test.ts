/*
 * Renders grids in a real canvas and compares the pixels, to check that tiles which were repaired,
 * panned or stretched end up like a fresh rendering. Each run plays its configurations and views
 * through one layers object, painting until no further paint is requested. A second run with a new
 * object gives the picture to compare with. The canvas font is loaded first, because letters are
 * part of the pictures.
 */
import { beforeAll, expect, test } from 'vitest'
import { filledGrid, type Grid, mapCells, withBead } from '../../basics/grid'
import { ropeLayout, straightLayout } from '../../stitch/stagger-layout'
import { loadCanvasFont } from './canvas-text'
import { createGridLayers } from './grid-layers'
import type { CanvasView, GridPainterConfig } from './grid-painter-config'
import { shownPattern } from './shown-pattern.fixture'

beforeAll(loadCanvasFont)

const colours = [0xff1d3557, 0xffe63946, 0xffffb703, 0, 0xff2a9d8f]
/**
 * Neighbouring cells differ in colour: a step of one column moves 3 places through the five
 * colours and a step of one row moves 7, which is 2 after the remainder. The 0 leaves some cells
 * empty.
 */
const motley = (rows: number, columns: number): Grid =>
  mapCells(filledGrid(rows, columns), (_, row, column) => colours[(row * 7 + column * 3) % colours.length])

const view: CanvasView = {
  width: 210,
  height: 200,
  left: 60.3,
  top: 70.8,
  scale: 5.7,
  pixelRatio: 2,
  isZooming: false,
}

/** Shows one grid after the other, each until it is complete. Returns the pixels of the last one. */
function pixelsAfter(...shown: readonly (readonly [GridPainterConfig, CanvasView])[]): Uint8ClampedArray {
  const canvas = document.createElement('canvas')
  let isWaiting = false
  const layers = createGridLayers(() => {
    isWaiting = true
  })
  for (const [config, view] of shown) {
    layers.show(config)
    do {
      // Must be reset before painting, since `paint` requests the next frame synchronously. A
      // reset afterwards would lose that request and end the loop with unfinished tiles.
      isWaiting = false
      layers.paint(canvas, view)
    } while (isWaiting)
  }
  layers.close()
  return canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height).data
}

/** The number of clearly different colour values. Sloping lines that are painted in sections differ by 1 or 2. */
const differences = (a: Uint8ClampedArray, b: Uint8ClampedArray) =>
  a.reduce((count, value, index) => count + Number(Math.abs(value - b[index]) > 2), 0)

const appearance = { isRealistic: true, showsLetters: true, showsGuides: true }
const patterns: Record<string, GridPainterConfig> = {
  peyote: shownPattern({ ...appearance, style: 'peyote', grid: motley(20, 20) }),
  rope: shownPattern({ ...appearance, style: 'crochet', layout: ropeLayout, grid: motley(20, 20) }),
  herringbone: shownPattern({ ...appearance, style: 'herringbone', grid: motley(20, 20) }),
  triangle: shownPattern({ ...appearance, style: 'triangle', grid: motley(3, 35) }),
  star: shownPattern({
    ...appearance,
    style: 'warpedSquare',
    layout: straightLayout('warpedSquareStar5Pin'),
    starLens: { shows: 'back', square: 0 },
    grid: motley(20, 20),
  }),
}

test.each(Object.keys(patterns))(
  'a changed bead leaves the picture as if all were painted anew: %s',
  (name) => {
    for (const quarterTurns of [0, 3]) {
      const before = { ...patterns[name], quarterTurns }
      // Both kinds of change occur: cell (0, 1) has colour index 3 % 5 = 3, so it was empty and
      // gains a bead, while cell (2, 9) has index 41 % 5 = 1 and loses its bead.
      const next = {
        ...before,
        // A new colour near the start, which changes the letters of all later colours.
        grid: withBead(withBead(before.grid, 0, 1, 0xff8338ec), 2, 9, 0),
      }
      expect(differences(pixelsAfter([before, view], [next, view]), pixelsAfter([next, view]))).toBe(0)
      // Proves that the change is visible in this view. Otherwise two blank or outdated pictures
      // would satisfy the check above.
      expect(differences(pixelsAfter([before, view]), pixelsAfter([next, view]))).toBeGreaterThan(100)
    }
  },
)

test('after panning and zooming the picture is as sharp as at first', () => {
  const config = patterns.peyote
  const moved = { ...view, left: -35.2, top: -20.4 }
  const zoomed = { ...view, scale: 9.1 }
  const expected = pixelsAfter([config, view])
  expect(differences(pixelsAfter([config, moved], [config, view]), expected)).toBe(0)
  // The middle step stretches the tiles of scale 9.1 to 5.7. The last one is at rest, so it has to
  // replace them with tiles of its own scale.
  const pinched = pixelsAfter([config, zoomed], [config, { ...view, isZooming: true }], [config, view])
  expect(differences(pinched, expected)).toBe(0)
})
