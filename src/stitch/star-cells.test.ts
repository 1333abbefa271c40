/*
 * Checks mirroring by index: beads 1 and 2 pair with 10 and 11 in order, while corner bead 13
 * stays.
 */
import { expect, test } from 'vitest'
import { sideProfile } from './side-profile'
import { mirrorTemplateIndex } from './star-cells'

test('each bead of a side faces one of the opposite line', () => {
  const side = sideProfile(4)
  const facing = Array.from({ length: side.beads }, (_, index) => mirrorTemplateIndex(side, index))
  expect(facing).toEqual([12, 10, 11, 8, 9, 5, 6, 7, 3, 4, 1, 2, 0, 13])
})
