/*
 * Checks how the photograph's place converts between its own unit square, the grid's drawing and
 * the screen, for turned, panned and zoomed canvases. Screen points count from the centre of the
 * view, so its 300 pixels run from -150 to 150.
 */
import { expect, test } from 'vitest'
import { inverse, transformPoint } from '../../basics/affine'
import { filledGrid } from '../../basics/grid'
import { layoutOf, pieceOf } from '../../stitch/piece'
import type { StitchStyle } from '../../stitch/stitch-style'
import { canvasGeometry } from './canvas-geometry'
import {
  alignedPlace,
  fittedPlace,
  movedPlace,
  photoPixelAt,
  photoToGrid,
  photoToScreen,
} from './tracing-place'

const view = { width: 300, height: 300 }
const unstretched = { stretchX: 1, stretchY: 1 }

function canvasOf(style: StitchStyle, quarterTurns = 0, zoom = { x: 5, y: -7, scale: 4 }) {
  const piece = pieceOf(filledGrid(10, 20), { style })
  return canvasGeometry({ ...piece, layout: layoutOf(piece), starLens: null }, quarterTurns, zoom)
}

test('a tall picture fills the height of the view and stands upright there, however the grid is turned', () => {
  for (const turns of [0, 1, 2, 3]) {
    const canvas = canvasOf('loom', turns)
    const place = fittedPlace({ width: 100, height: 200 }, view, canvas)
    const screen = photoToScreen({ place, ...unstretched }, canvas)!
    const corners = [transformPoint(screen, { x: 0, y: 0 }), transformPoint(screen, { x: 1, y: 1 })]
    // Scaled by 1.5 to the height of 300, the picture is 150 wide and centred, hence 75 to either
    // side.
    expect(corners.flatMap(({ x, y }) => [Math.round(x), Math.round(y)])).toEqual([-75, -150, 75, 150])
  }
})

test.each(['loom', 'peyote', 'brick'] as const)('aligned, every bead of %s lies on the picture', (style) => {
  const canvas = canvasOf(style, 1)
  const toPhoto = inverse(photoToGrid({ place: alignedPlace(canvas), ...unstretched })!)
  const { geometry } = canvas.places
  const points = [0, 9].flatMap((row) =>
    [0, 19].map((column) =>
      transformPoint(toPhoto, { x: geometry.centreX(row, column), y: geometry.centreY(row, column) }),
    ),
  )
  // The photograph spans 0 to 1 both ways. The centre of an outer bead lies half a bead inside,
  // which is about 0.025 for 20 columns.
  for (const { x, y } of points) expect(Math.min(x, y, 1 - x, 1 - y)).toBeGreaterThan(0.01)
})

test('moved under a turned grid, it goes where the fingers go, and stays on its beads when the view moves', () => {
  const canvas = canvasOf('peyote', 3)
  const place = fittedPlace({ width: 100, height: 100 }, view, canvas)
  // The fitted square has its corner at -150, -150. Doubling the scale takes it to -300, -300, and
  // a shift by 160, 170 brings it to the target.
  const moved = movedPlace(place, { x: -150, y: -150, scale: 1 }, { x: -140, y: -130, scale: 2 }, canvas)
  const corner = transformPoint(photoToScreen({ place: moved, ...unstretched }, canvas)!, { x: 0, y: 0 })
  expect([Math.round(corner.x), Math.round(corner.y)]).toEqual([-140, -130])

  const nearer = canvasOf('peyote', 3, { x: 5, y: -7, scale: 8 })
  const [before, after] = [canvas, nearer].map(
    (seen) => photoToScreen({ place: moved, ...unstretched }, seen)!,
  )
  // The zoom rises from 4 to 8, so the photograph's upper side must become twice as long on the
  // screen.
  expect(Math.hypot(after[0], after[1]) / Math.hypot(before[0], before[1])).toBeCloseTo(2)
})

// The photograph covers 75 to 225 across, without its right edge: 224.9 lies at 149.9 / 150 of the
// width, which is pixel 99, while 225 gives 1 and is outside.
test.each([
  [
    [150, 150],
    [50, 100],
  ],
  [
    [224.9, 10],
    [99, 6],
  ],
  [[225, 10], null],
  [[74, 10], null],
])('a touch at %j of a view of 300 × 300 reads pixel %j of 100 × 200', ([x, y], expected) => {
  const canvas = canvasOf('loom', 0, { x: 0, y: 0, scale: 3 })
  const photo = { width: 100, height: 200 }
  const toScreen = photoToScreen({ place: fittedPlace(photo, view, canvas), ...unstretched }, canvas)!
  const pixel = photoPixelAt(toScreen, { x: x - 150, y: y - 150 }, photo)
  expect(pixel && [pixel.x, pixel.y]).toEqual(expected)
})
