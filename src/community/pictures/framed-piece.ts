import { isEmptyBeadColor } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import { beadProportionsFor } from '../../stitch/bead-proportions'
import { type Piece, type PieceKind, pieceGeometry, pieceKind } from '../../stitch/piece'
import type { VisibleBead } from '../../stitch/previews/bead-brush'
import { boundsOf, fitDrawing, type Painter } from '../../stitch/previews/drawing-fit'
import {
  leafEarringPreviewPainter,
  russianLeafPreviewPainter,
} from '../../stitch/previews/leaf-earring-painters'
import { flatBeads } from '../../stitch/previews/preview-piece'
import { paintScene } from '../../stitch/previews/preview-scene'
import { vFoldPreviewPainter } from '../../stitch/previews/v-fold-preview-painter'
import { warpedSquarePreviewPainter } from '../../stitch/previews/warped-square-preview-painter'
import { ballPainter, banglePainter } from './crochet-painters'
import { drawEarWire } from './ear-wire'

/**
 * Paints a piece as it is worn or laid on a table, large enough to show its beads. `isHorizontal` places a band horizontally.
 */
export function framedPiecePainter(piece: Piece, isHorizontal = false): Painter {
  const kind = pieceKind(piece)
  if (kind !== 'flat') return painters[kind](piece)
  if (isOutlined(piece.grid)) return pairPainter(piece)
  return bandPainter(piece, isHorizontal ? horizontalTurn : tiltedTurn)
}

const painters: Readonly<Record<Exclude<PieceKind, 'flat'>, (piece: Piece) => Painter>> = {
  triangle: pairPainter,
  warpedSquare: (piece) => warpedSquarePreviewPainter(piece, 'flat', { turn: Math.PI / 4, zoom: 0.75 }),
  star: (piece) => warpedSquarePreviewPainter(piece, 'star3D', { turn: 0.08 * Math.PI, zoom: 1.2 }),
  foldedLeaf: (piece) => leafEarringPreviewPainter(piece, { fillFraction: 0.86 }),
  bentLeaf: (piece) => russianLeafPreviewPainter(piece, { fillFraction: 0.86 }),
  vFold: (piece) => vFoldPreviewPainter(piece, { zoom: 1.2 }),
  fringe: pairPainter,
  ornament: ballPainter,
  rope: banglePainter,
}

/** The piece lying flat, with its true bead proportions. */
function tableGeometry(piece: Piece) {
  const { width, height } = beadProportionsFor(piece.beadSize)
  return pieceGeometry(piece, { width: 16 * width, height: 16 * height })
}

/** Whether the piece has an outline of its own within the grid. The staggered end of a peyote band does not count. */
function isOutlined(grid: Grid): boolean {
  const cells = grid.flatMap((row) => Array.from(row))
  return cells.filter(isEmptyBeadColor).length > 0.08 * cells.length
}

const degrees = Math.PI / 180
const tiltedTurn = 20 * degrees
const horizontalTurn = -94 * degrees

/** The width of a band as a fraction of a 4:3 frame's width. A horizontal band is drawn slightly wider. */
const bandFraction = { tilted: 0.46, horizontal: 0.48 }
/** Bands shorter than this ratio of length to width are shown whole. */
const bandLength = 2.2

/** A band that extends beyond the frame on both sides, so that its beads are large enough to see. */
export function bandPainter(piece: Piece, turn: number, widthFactor = 1): Painter {
  return (canvas, size) => {
    const geometry = tableGeometry(piece)
    const { width, height } = geometry.patternSize
    const frame = Math.min(size.width, (size.height * 4) / 3)
    const isHorizontal = turn === horizontalTurn
    const scale =
      height > bandLength * width
        ? (widthFactor * frame * (isHorizontal ? bandFraction.horizontal : bandFraction.tilted)) / width
        : (0.78 * Math.min(size.width, size.height)) /
          Math.hypot(width, height) ** 0.5 /
          Math.max(width, height) ** 0.5
    const visibleSize = { width: size.width / scale, height: size.height / scale }
    const reach = Math.hypot(visibleSize.width, visibleSize.height) / 2 + geometry.cellHeight
    const beads = flatBeads(piece.grid, geometry).filter(({ y }) => Math.abs(y - height / 2) < reach)
    const bounds = {
      left: (width - visibleSize.width) / 2,
      top: (height - visibleSize.height) / 2,
      ...visibleSize,
    }
    const shadow = { alpha: 70, blur: 5, x: 3, y: 4 }
    paintScene(
      canvas,
      size,
      { shape: piece.beadSize.shape },
      { beads, bounds, fillFraction: 1, turn, shadow },
    )
  }
}

/** A piece that fills the whole frame. */
export function clothPainter(piece: Piece): Painter {
  return (canvas, size) => {
    const geometry = tableGeometry(piece)
    const { width, height } = geometry.patternSize
    const scale = Math.max(size.width / width, size.height / height)
    const visibleSize = { width: size.width / scale, height: size.height / scale }
    const bounds = {
      left: (width - visibleSize.width) / 2,
      top: (height - visibleSize.height) / 2,
      ...visibleSize,
    }
    const shadow = { alpha: 60, blur: 2 }
    const beads = flatBeads(piece.grid, geometry)
    paintScene(canvas, size, { shape: piece.beadSize.shape }, { beads, bounds, fillFraction: 1.02, shadow })
  }
}

/** Two earrings on their wires. Wide ones are hung at different heights. */
function pairPainter(piece: Piece): Painter {
  return (canvas, size) => {
    const { beads, width, height, hook, ringSize } = hangingPiece(piece)
    const isSlim = height > 1.6 * width
    const step = { x: 1.12 * width + ringSize / 3, y: isSlim ? 0 : 0.3 * height }
    const second = beads.map((bead) => ({ ...bead, x: bead.x + step.x, y: bead.y + step.y }))
    const hooks = [hook, { x: hook.x + step.x, y: hook.y + step.y }]
    const both = [...beads, ...second]
    const tops = hooks.map(({ x, y }) => ({ x, y: y - 4.4 * ringSize }))
    const bounds = boundsOf([...both, ...tops], beads[0]?.width ?? 1)
    const fit = { fillFraction: 0.88 }
    const shadow = { alpha: 60, blur: 4, x: 3, y: 4 }
    paintScene(canvas, size, { shape: piece.beadSize.shape }, { beads: both, bounds, ...fit, shadow })
    canvas.save()
    fitDrawing(canvas, size, bounds, fit)
    for (const place of hooks) drawEarWire(canvas, place, ringSize)
    canvas.restore()
  }
}

interface HangingPiece extends Size {
  readonly beads: readonly VisibleBead[]
  /** Where the wire meets the piece: above the centre of its beads. */
  readonly hook: { readonly x: number; readonly y: number }
  /** The width of the ring that joins the wire to the piece. */
  readonly ringSize: number
}

function hangingPiece(piece: Piece): HangingPiece {
  const geometry = tableGeometry(piece)
  const beads = flatBeads(piece.grid, geometry)
  const { width, height } = boundsOf(beads, geometry.cellWidth / 2, geometry.cellHeight / 2)
  const middle = beads.reduce((sum, { x }) => sum + x, 0) / Math.max(1, beads.length)
  const above = beads.filter(({ x }) => Math.abs(x - middle) <= geometry.cellWidth)
  const top = Math.min(...above.map(({ y }) => y)) - Math.min(geometry.cellWidth, geometry.cellHeight) / 2
  const ringSize = 1.4 * Math.min(geometry.cellWidth, geometry.cellHeight)
  return { beads, width, height, hook: { x: middle, y: top }, ringSize }
}

export const isBand = (piece: Piece) =>
  pieceKind(piece) === 'flat' && !isOutlined(piece.grid) && rowCount(piece.grid) > 2 * columnCount(piece.grid)
