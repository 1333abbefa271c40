import { registerBuiltInBeadColours } from '../colour/colour-database'
import type { Piece } from '../stitch/piece'
import { firstLook, noInsets } from './first-look'
import { type PieceView, pieceInSpace } from './piece-in-space'

const side = 1024

/** Renders the finished piece as a square PNG of 2048 × 2048 pixels. The viewer need not be open. */
export async function pictureOfPiece(piece: Piece, view: PieceView): Promise<Uint8Array<ArrayBuffer>> {
  const [{ Studio }, { captureScene }] = await Promise.all([
    import('./studio'),
    import('./capture-scene'),
    registerBuiltInBeadColours(),
  ])
  const placed = pieceInSpace(piece, view)
  const screen = { width: side, height: side }
  const studio = new Studio(new OffscreenCanvas(1, 1))
  try {
    studio.show(placed)
    studio.fit({ ...screen, pixelRatio: 1, insets: noInsets })
    studio.look(firstLook(placed, view.shape, screen, noInsets))
    return await captureScene(studio)
  } finally {
    studio.dispose()
  }
}
