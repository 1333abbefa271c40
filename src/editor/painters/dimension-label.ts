import { designDimensions } from '../../stitch/design-dimensions'
import { warpedSquareLayout } from '../../stitch/templates/layout-builders'
import type { ShownPiece } from './grid-painter-config'

/**
 * The size of the finished piece, in beads and in centimetres and inches. Height comes first, because weavers count
 * rows first.
 */
export function dimensionTexts(piece: ShownPiece): readonly [beads: string, lengths: string] {
  const { label, widthMm, heightMm } = designDimensions(
    piece.starLens?.shows === 'warpedSquare' ? { ...piece, layout: warpedSquareLayout } : piece,
  )
  const centimetres = (mm: number) => (mm / 10).toFixed(1)
  const inches = (mm: number) => `${(mm / 25.4).toFixed(1)}"`
  return [
    label,
    `${centimetres(heightMm)} × ${centimetres(widthMm)} cm  ·  ${inches(heightMm)} × ${inches(widthMm)} in`,
  ]
}
