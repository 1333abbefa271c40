import type { Piece } from '../piece'
import type { NewDesignChoice } from './stitch-template'

/** The piece that a new design starts with. */
export function newPiece(choice: NewDesignChoice): Piece {
  const { template, beadSize } = choice
  return { style: template.stitchStyle, beadSize, ...template.createPiece(choice) }
}
