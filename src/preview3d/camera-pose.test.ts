/*
 * Builds pieces, places them in space as different shapes, and compares the size that the initial
 * camera pose reports with expected centimetres. Placement, choice of direction and measurement
 * are thus tested together, without rendering anything.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import type { Size } from '../basics/rect'
import { type Piece, pieceOf } from '../stitch/piece'
import {
  leafEarringLayout,
  loomVLayout,
  russianLeafLayout,
  star5PinLayout,
} from '../stitch/templates/layout-builders'
import { initialCameraPose, noInsets, sizeSeenFrom } from './camera-pose'
import { pieceInSpace } from './piece-in-space'
import type { PreviewShape } from './preview-shape'

const piece = (rows: number, columns: number, sewn?: Partial<Piece>) =>
  pieceOf(filledGrid(rows, columns, 0xffff0000), sewn)
/**
 * Much longer than wide, so its direction depends on the screen. On the upright phone its 16 cm
 * run down the screen. On the wide desk 16 / 2.5 = 6.4 exceeds the limit of 1.5, so the band is
 * turned and its length becomes the width.
 */
const band = piece(100, 20)
const square = piece(20, 20, { style: 'warpedSquare' })
const star = piece(20, 20, { style: 'warpedSquare', layout: star5PinLayout })

const phone = { width: 412, height: 915 }
const desk = { width: 1200, height: 800 }

// In centimetres. A hundred rows of 1.6 mm are 16 cm, as in the editor. A ring is a third as wide as the flat band is
// long, an arch two thirds.
test.each<[PreviewShape, Piece, Size, width: number, height: number]>([
  ['flat', band, phone, 2.5, 16],
  ['flat', band, desk, 16, 2.5],
  ['circle', band, phone, 5.3, 2.5],
  ['arch', band, phone, 10.6, 2.5],
  ['circle', piece(20, 100, { style: 'brick' }), phone, 2.5, 5.3],
  ['loomV', piece(30, 20, { layout: loomVLayout }), phone, 2.5, 4.8],
  ['leafEarring', piece(40, 20, { style: 'peyote', layout: leafEarringLayout }), phone, 1.6, 2.6],
  ['russianLeaf', piece(20, 20, { style: 'brick', layout: russianLeafLayout }), phone, 2.2, 2.5],
  ['triangle', piece(20, 20, { style: 'triangle' }), phone, 1.6, 1.5],
  ['warpedSquare', square, phone, 1.2, 1.2],
  ['foldedWarpedSquare', square, phone, 1.6, 1.3],
  ['star5', star, phone, 2.5, 1.5],
  ['star6', star, phone, 2.4, 1.4],
])('the size of a piece in centimetres, as it is first seen: %s', (shape, shaped, screen, width, height) => {
  const placed = pieceInSpace(shaped, { shape, leafLayers: 'firstOuterSecondInner' })
  // The height is an extent on the table, not how far the piece rises. For the ring of `band`, 5.3
  // is the diameter and 2.5 the width of the band.
  const size = sizeSeenFrom(placed, initialCameraPose(placed, shape, screen, noInsets))
  // Compared as text with one decimal, so differences that vanish in rounding to a millimetre do
  // not matter.
  expect([size.width.toFixed(1), size.height.toFixed(1)]).toEqual([width.toFixed(1), height.toFixed(1)])
})
