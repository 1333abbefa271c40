/*
 * Checks that stitch style and layout together decide the kind of a piece, including layouts that
 * lose their meaning in another stitch.
 */
import { expect, test } from 'vitest'
import { type PieceKind, pieceKind } from './piece'
import { ropeLayout, type StaggerLayout } from './stagger-layout'
import type { StitchStyle } from './stitch-style'
import {
  leafEarringLayout,
  loomVLayout,
  russianLeafLayout,
  star6PinLayout,
  warpedSquareLayout,
} from './templates/layout-builders'

// The same leaf layout folds in loom but stays flat in brick. A null layout falls back to the
// style's default, which makes plain crochet an ornament.
test.each<[StitchStyle, StaggerLayout | null, PieceKind]>([
  ['loom', null, 'flat'],
  ['loom', leafEarringLayout, 'foldedLeaf'],
  ['brick', leafEarringLayout, 'flat'],
  ['brick', russianLeafLayout, 'bentLeaf'],
  ['peyote', russianLeafLayout, 'flat'],
  ['herringbone', loomVLayout, 'vFold'],
  ['warpedSquare', star6PinLayout, 'star'],
  ['warpedSquare', warpedSquareLayout, 'warpedSquare'],
  ['warpedSquare', null, 'warpedSquare'],
  ['triangle', null, 'triangle'],
  ['crochet', null, 'ornament'],
  ['crochet', ropeLayout, 'rope'],
])('%s with the layout $variant', (style, layout, kind) => {
  expect(pieceKind({ style, layout })).toBe(kind)
})
