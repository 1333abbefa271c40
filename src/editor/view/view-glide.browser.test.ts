/*
 * Checks in a browser that release speed carries the view on only after a short rest.
 */
import { expect, test } from 'vitest'
import { ViewGlide } from './view-glide'

/** Moves by one pixel per millisecond and releases after a rest. */
function push(rest: number) {
  const glide = new ViewGlide()
  const moved = { x: 0, y: 0 }
  for (const time of [0, 20, 40]) glide.record({ x: 0, y: -time, time })
  glide.start(40 + rest, (way) => {
    moved.x += way.x
    moved.y += way.y
  })
  return { glide, moved }
}

test('a view that is let go in motion runs on and comes to rest; one that was put down stays', async () => {
  const pushed = push(10)
  const putDown = push(60)
  // The speed is 1 pixel per millisecond, so the glide covers between 325 * 0.99 = 321.75 and 325
  // pixels.
  await expect.poll(() => pushed.moved.y, { timeout: 5000 }).toBeLessThan(-315)
  expect(pushed.moved.y).toBeGreaterThan(-326)
  expect(pushed.moved.x).toBeCloseTo(0)
  expect(putDown.moved).toEqual({ x: 0, y: 0 })
})
