/*
 * Works out the dimensions, stitch name and sizes that a document prints for a piece, and lets
 * each non-blank correction replace its own value. The sizes come from the millimetres of one
 * measurement, height before width. Two independent helpers complete a size text with its unit and
 * decide whether a grid may be split over pages.
 */
import { rowCount } from '../../basics/grid'
import type { DocumentMetadata } from '../../editor/state/document-words'
import { designDimensions } from '../../stitch/design-dimensions'
import { layoutOf, type Piece, pieceKind } from '../../stitch/piece'
import { displayRowCount, stitchDisplayName } from '../../stitch/templates/stitch-names'

export type WrittenMetadata = { readonly [Text in keyof DocumentMetadata]: string }

/**
 * An inch is 25.4 mm, so 16 mm becomes 0.63".
 */
const inches = (millimetres: number) => `${(millimetres / 25.4).toFixed(2)}"`

/** The facts about a piece that the document prints. Blank corrections are ignored. */
export function resolveDocumentMetadata(
  piece: Piece,
  corrections: Partial<DocumentMetadata> = {},
): WrittenMetadata {
  const name = stitchDisplayName(piece.style, layoutOf(piece))
  const { label, heightMm, widthMm } = designDimensions(
    piece,
    displayRowCount(piece.style, rowCount(piece.grid), name),
  )
  // Null, undefined and text of only spaces all end as a falsy value here, so the piece's own text
  // is used.
  const corrected = (text: string | null | undefined, own: string) => text?.trim() || own
  return {
    dimensions: corrected(corrections.dimensions, label),
    stitch: corrected(corrections.stitch, piece.style === 'triangle' ? 'Peyote / Herringbone' : name),
    sizeCm: corrected(corrections.sizeCm, `${(heightMm / 10).toFixed(1)} x ${(widthMm / 10).toFixed(1)}`),
    sizeIn: corrected(corrections.sizeIn, `${inches(heightMm)} x ${inches(widthMm)}`),
  }
}

export function appendUnitIfMissing(text: string, unit: 'cm' | 'in'): string {
  // For inches, "in" counts only after a space, at the end or within "inch".
  const mentionsUnit = unit === 'cm' ? /cm/i : / in|in$|inch/i
  return mentionsUnit.test(text) ? text : `${text} ${unit}`
}

/** False for pieces whose grid cannot be split over several pages. */
export function gridPagesAllowed(piece: Pick<Piece, 'style' | 'layout'>): boolean {
  const { variant } = layoutOf(piece)
  return (
    !['triangle', 'warpedSquare', 'star'].includes(pieceKind(piece)) &&
    variant !== 'herringbone' &&
    variant !== 'russianLeafEarring'
  )
}
