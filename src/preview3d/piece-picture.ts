/*
 * Draws a piece without a viewer: it places the beads in space, fills a temporary studio with
 * them, aims the camera for a square and captures the result.
 */
import { registerBuiltInBeadColours } from '../colour/colour-database'
import type { Piece } from '../stitch/piece'
import { initialCameraPose, noInsets } from './camera-pose'
import { type PieceView, pieceInSpace } from './piece-in-space'

const side = 1024

/** Renders the finished piece as a square PNG of 2048 × 2048 pixels. The viewer need not be open. */
export async function pictureOfPiece(piece: Piece, view: PieceView): Promise<Uint8Array<ArrayBuffer>> {
  // The colours must be registered before pieceInSpace runs. The studio code loads in parallel
  // with them.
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
    studio.resize({ ...screen, pixelRatio: 1, insets: noInsets })
    studio.placeCamera(initialCameraPose(placed, view.shape, screen, noInsets))
    // Without the await, the finally block would dispose of the studio while the capture is still
    // running.
    return await captureScene(studio)
  } finally {
    studio.dispose()
  }
}
