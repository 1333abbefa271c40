/*
 * Paints on a real canvas, because the shadow that sets white beads off from the paper exists only
 * in the pixels.
 */
import { expect, test } from 'vitest'
import { opaqueWhite } from '../../basics/argb'
import { filledGrid } from '../../basics/grid'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { pieceOf } from '../piece'
import { designThumbnailPainter } from './design-thumbnail-painter'

test('a white piece of many beads can be seen on white paper', () => {
  const canvas = hiddenCanvas(100, 100)
  canvas.fillStyle = 'white'
  canvas.fillRect(0, 0, 100, 100)
  // A hundred rows on 100 pixels leave less than one pixel per bead, which selects
  // paintDistantBeads.
  const design = pieceOf(filledGrid(100, 100, opaqueWhite))
  designThumbnailPainter(design)(canvas, { width: 100, height: 100 })
  expect(Math.min(...canvas.getImageData(0, 0, 100, 100).data)).toBeLessThan(240)
})
