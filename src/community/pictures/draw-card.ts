/*
 * Turns a card request into an encoded WebP picture. The request's shape selects a painter, which
 * draws once on a hidden canvas of the requested size, and the canvas is then encoded. The request
 * holds only data and no painter function, so it can be posted to a worker.
 */
import type { Argb } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { encodeWebp } from '../../platform/device/picture-codec'
import type { Piece } from '../../stitch/piece'
import type { Painter } from '../../stitch/previews/drawing-fit'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { coverPainter } from './cover-painter'
import { framedPiecePainter } from './framed-piece'
import { wovenLetterPainter } from './woven-letter'

/** A request for a card picture with a transparent background. */
export type CardRequest = { readonly size: Size } & (
  | { readonly piece: Piece; readonly isHorizontal: boolean }
  | { readonly pieces: readonly Piece[] }
  | { readonly name: string; readonly thread: Argb; readonly ground: Argb }
)

export function drawCard(request: CardRequest): Promise<Uint8Array<ArrayBuffer>> {
  const { width, height } = request.size
  const canvas = hiddenCanvas(width, height)
  painterOf(request)(canvas, request.size)
  return encodeWebp(canvas.canvas, 0.9)
}

/**
 * The variants have no tag field, so the presence of a key tells them apart; a new variant needs a
 * key of its own.
 */
function painterOf(request: CardRequest): Painter {
  if ('piece' in request) return framedPiecePainter(request.piece, request.isHorizontal)
  if ('pieces' in request) return coverPainter(request.pieces)
  return wovenLetterPainter(request.name, request.thread, request.ground)
}
