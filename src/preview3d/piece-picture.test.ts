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

// The beads alone, without what holds them: a band as a ring is a third as long as flat, as an arch two thirds.
test.each<[PreviewShape, Piece, widthCm: number, heightCm: number]>([
  ['flat', band, 8.4, 1.3],
  ['circle', band, 2.8, 1.3],
  ['arch', band, 5.6, 1.3],
  ['circle', piece(20, 100, { style: 'brick' }), 1.3, 2.8],
  ['loomV', piece(30, 20, { layout: loomVLayout }), 2.5, 1.3],
  ['leafEarring', piece(40, 20, { style: 'peyote', layout: leafEarringLayout }), 1.4, 0.9],
  ['russianLeaf', piece(20, 20, { style: 'brick', layout: russianLeafLayout }), 1.3, 1.1],
  ['triangle', piece(20, 20, { style: 'triangle' }), 0.8, 0.8],
  ['warpedSquare', square, 0.6, 0.6],
  ['foldedWarpedSquare', square, 0.7, 0.8],
  ['star5', star, 1.3, 0.8],
  ['star6', star, 1.3, 0.7],
])('the size of a piece: %s', (shape, shaped, width, height) => {
  const { widthCm, heightCm } = sizeOfPiece(shaped, { shape, leafLayers: 'firstOuterSecondInner' })
  expect([widthCm.toFixed(1), heightCm.toFixed(1)]).toEqual([width.toFixed(1), height.toFixed(1)])
})
