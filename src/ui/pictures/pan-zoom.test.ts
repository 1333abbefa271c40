/*
 * Checks the pan and zoom arithmetic on plain numbers, without a page. Views pass from one call to
 * the next, as each result is the start of the following step.
 */
import { expect, test } from 'vitest'
import { keptInFrame, type PanZoom, PanZoomGesture, unmoved, zoomAbout } from './pan-zoom'

const limits = { least: 1, most: 8 }
const shownAt = (view: PanZoom, x: number, y: number) => [x * view.scale + view.x, y * view.scale + view.y]

test('what lies under the finger stays there while zooming', () => {
  // The scale becomes 2 * 1.5 = 3 and the offset (-95, -10), so picture point (65, 20) is at (100,
  // 50) before and after.
  const near = zoomAbout({ x: -30, y: 10, scale: 2 }, { x: 100, y: 50 }, 1.5, limits)
  expect(near.scale).toBe(3)
  expect(shownAt(near, 65, 20)).toEqual([100, 50])
  expect(zoomAbout(near, { x: 0, y: 0 }, 100, limits).scale).toBe(8)
})

test('two fingers zoom and pan at once', () => {
  const gesture = new PanZoomGesture()
  gesture.put(1, { x: 100, y: 100 })
  gesture.put(2, { x: 200, y: 100 })
  // The fingers' distance grows from 100 to 150 and then to 200, so the factors 1.5 and 4/3
  // multiply to about 2.
  const half = gesture.move(1, { x: 50, y: 100 }, unmoved, limits)
  const view = gesture.move(2, { x: 250, y: 100 }, half, limits)
  expect(view.scale).toBeCloseTo(2)
  expect(shownAt(view, 100, 100)[0]).toBeCloseTo(50)
  expect(shownAt(view, 200, 100)[0]).toBeCloseTo(250)
})

test.each([
  ['a picture in its frame cannot move', { x: 40, y: -9, scale: 1 }, [0, 0]],
  ['an enlarged one moves to its edge', { x: 40, y: -900, scale: 2 }, [0, -300]],
  ['and not when it need not', { x: -20, y: -30, scale: 2 }, [-20, -30]],
  ['a smaller one stays inside', { x: -20, y: 290, scale: 0.5 }, [0, 150]],
])('%s', (_, view, [x, y]) => {
  expect(keptInFrame(view, { width: 400, height: 300 })).toEqual({ x, y, scale: view.scale })
})
