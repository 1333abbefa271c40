import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { type Piece, pieceOf } from '../stitch/piece'
import {
  leafEarringLayout,
  loomVLayout,
  russianLeafLayout,
  star5PinLayout,
} from '../stitch/templates/layout-builders'
import { sizeOfPiece } from './piece-picture'
import type { PreviewShape } from './preview-shape'

const piece = (rows: number, columns: number, sewn?: Partial<Piece>) =>
  pieceOf(filledGrid(rows, columns, 0xffff0000), sewn)
const band = piece(100, 20)
const square = piece(20, 20, { style: 'warpedSquare' })
const star = piece(20, 20, { style: 'warpedSquare', layout: star5PinLayout })

// A hundred rows of 1.6 mm are 16 cm, as in the editor. Only beads count, not what holds them: a band as a ring is a third as long as flat, as an arch two thirds.
test.each<[PreviewShape, Piece, widthCm: number, heightCm: number]>([
  ['flat', band, 16, 2.5],
  ['circle', band, 5.3, 2.5],
  ['arch', band, 10.6, 2.5],
  ['circle', piece(20, 100, { style: 'brick' }), 2.5, 5.3],
  ['loomV', piece(30, 20, { layout: loomVLayout }), 4.8, 2.5],
  ['leafEarring', piece(40, 20, { style: 'peyote', layout: leafEarringLayout }), 2.6, 1.6],
  ['russianLeaf', piece(20, 20, { style: 'brick', layout: russianLeafLayout }), 2.5, 2.2],
  ['triangle', piece(20, 20, { style: 'triangle' }), 1.5, 1.6],
  ['warpedSquare', square, 1.2, 1.2],
  ['foldedWarpedSquare', square, 1.3, 1.6],
  ['star5', star, 2.5, 1.5],
  ['star6', star, 2.4, 1.4],
])('the size of a piece: %s', (shape, shaped, width, height) => {
  const { widthCm, heightCm } = sizeOfPiece(shaped, { shape, leafLayers: 'firstOuterSecondInner' })
  expect([widthCm.toFixed(1), heightCm.toFixed(1)]).toEqual([width.toFixed(1), height.toFixed(1)])
})
