/*
 * Checks that any chain of operations comes down to one mirroring and 0 to 3 quarter turns, and
 * that crops are rounded within the rotated photograph.
 */
import { expect, test } from 'vitest'
import {
  type ImageTransformOp,
  originalOrientation,
  pixelCrop,
  rotatedSize,
  transformed,
} from './picture-transform'

const size = { width: 4000, height: 3000 }

test.each([
  [['rotateCw', 'rotateCw', 'rotateCcw'], { isMirrored: false, quarterTurns: 1 }],
  [['horizontal', 'vertical'], { isMirrored: false, quarterTurns: 2 }],
  [['rotateCw', 'horizontal'], { isMirrored: true, quarterTurns: 3 }],
  [['rotateCw', 'horizontal', 'rotateCw', 'horizontal'], originalOrientation],
] as const)('%j', (operations: readonly ImageTransformOp[], expected) => {
  expect(operations.reduce(transformed, originalOrientation)).toEqual(expected)
})

test('a crop is cut out in whole pixels, at least two, of the photograph as it is held', () => {
  const orientation = transformed(originalOrientation, 'rotateCw')
  expect(rotatedSize(size, orientation)).toEqual({ width: 3000, height: 4000 })
  // The width of 1 is raised to 2 first. The left edge, rounded to 2999, then moves back to 3000 −
  // 2 = 2998 to make room.
  expect(pixelCrop({ orientation, crop: { left: 2999.4, top: 0.4, width: 1, height: 9000 } }, size)).toEqual({
    left: 2998,
    top: 0,
    width: 2,
    height: 4000,
  })
})
