/*
 * Checks how the crop frame is moved and resized near the edges of the photograph, comparing edges
 * instead of sizes.
 */
import { expect, test } from 'vitest'
import { type CropHandle, movedCrop, resizedCrop } from './crop-geometry'

/**
 * The right edge is at 432 and the bottom at 482.
 */
const bounds = { left: 32, top: 182, width: 400, height: 300 }
const crop = { left: 100, top: 200, width: 100, height: 100 }
const edges = ({ left, top, width, height }: typeof crop) => [left, top, left + width, top + height]

test.each([
  ['topLeft', { x: -500, y: 10 }, [32, 210, 200, 300]],
  ['bottomRight', { x: -500, y: 500 }, [100, 200, 132, 482]],
  ['left', { x: 500, y: 500 }, [168, 200, 200, 300]],
  ['top', { x: 5, y: -500 }, [100, 182, 200, 300]],
] as const)('%s moves its own edges and stops in time', (handle: CropHandle, by, expected) => {
  expect(edges(resizedCrop(crop, handle, by, bounds, 32))).toEqual(expected)
})

test('the frame stops at the edge of the photograph and keeps its size', () => {
  expect(edges(movedCrop(crop, { x: -500, y: 500 }, bounds))).toEqual([32, 382, 132, 482])
  // A frame wider than the photograph ends at its right edge: 32 + 400 − 500 = −68.
  expect(movedCrop({ ...crop, width: 500 }, { x: 9, y: 0 }, bounds).left).toBe(-68)
})
