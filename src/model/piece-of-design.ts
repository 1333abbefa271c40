/*
 * Turns a design into a piece: its grid as colours, with its style, layout and bead size, and no
 * side rows.
 */
import type { Piece } from '../stitch/piece'
import { gridAsColors } from './compact-pattern'
import { type DesignDocument, designStaggerLayout } from './design-document'

export function pieceOfDesign(design: DesignDocument): Piece {
  return {
    grid: gridAsColors(design),
    style: design.stitchStyle,
    layout: designStaggerLayout(design),
    beadSize: design.beadSizeOrDefault,
    sideRows: null,
  }
}
