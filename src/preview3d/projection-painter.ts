import { type Piece, type PieceKind, pieceKind } from '../stitch/piece'
import type { Painter } from '../stitch/previews/drawing-fit'
import { flatGridPainter } from '../stitch/previews/flat-preview-painter'
import {
  leafEarringPreviewPainter,
  russianLeafPreviewPainter,
} from '../stitch/previews/leaf-earring-painters'
import { trianglePreviewPainter } from '../stitch/previews/triangle-preview-painter'
import { horizontalTubePainter, verticalTubePainter } from '../stitch/previews/tube-preview-painter'
import { vFoldPreviewPainter } from '../stitch/previews/v-fold-preview-painter'
import {
  type WarpedSquareView,
  warpedSquarePreviewPainter,
} from '../stitch/previews/warped-square-preview-painter'
import { defaultBeadScale, type Projection } from './projection'

/** The initial size of the piece, relative to the view. */
const fillFraction = 0.9

/** The painters of bent pieces draw beads a quarter too short along their holes. This factor corrects it. */
const beadLengthFactor = 4 / 3

function withLongerBeads(piece: Piece): Piece {
  const { beadSize } = piece
  return { ...piece, beadSize: { ...beadSize, widthMm: beadLengthFactor * beadSize.widthMm } }
}

const square = (piece: Piece, { mode, angleX }: Projection) =>
  warpedSquarePreviewPainter(piece, mode as WarpedSquareView, { turn: angleX })

const painters: Readonly<Record<PieceKind, (piece: Piece, shown: Projection) => Painter>> = {
  flat: tubeOrFlat,
  fringe: tubeOrFlat,
  ornament: tubeOrFlat,
  rope: tubeOrFlat,
  triangle: ({ grid, beadSize }, { angleX }) => trianglePreviewPainter(grid, beadSize.shape, angleX),
  warpedSquare: square,
  star: square,
  vFold: (piece, shown) =>
    shown.mode === 'loomV'
      ? withSwappedSize(vFoldPreviewPainter(withLongerBeads(piece), { turn: shown.angleX, zoom: 1 }))
      : tubeOrFlat(piece, shown),
  foldedLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : leafEarringPreviewPainter(withLongerBeads(piece), {
          turn: shown.angleX,
          tilt: shown.angleY,
          fillFraction,
        }),
  bentLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : narrowed(
          russianLeafPreviewPainter(piece, {
            turn: shown.angleX + Math.PI,
            tilt: shown.angleY,
            fillFraction,
          }),
        ),
}

function tubeOrFlat(piece: Piece, { mode, angleX, angleY, hasGap }: Projection): Painter {
  if (mode === 'flat') return flatGridPainter(piece)
  const pose = { tilt: angleX, turn: angleY, gap: hasGap ? 0.05 : 0, fillFraction }
  const sewn = withLongerBeads(piece)
  return mode === 'horizontal'
    ? horizontalTubePainter(sewn, pose)
    : verticalTubePainter(sewn, pose, mode === 'rope')
}

/**
 * Swaps width and height for a folded band: its painter fits the band as it is woven, but it is shown rotated by 90°.
 */
function withSwappedSize(paint: Painter): Painter {
  return (canvas, { width, height }) => {
    canvas.save()
    canvas.translate((width - height) / 2, (height - width) / 2)
    paint(canvas, { width: height, height: width })
    canvas.restore()
  }
}

/** Narrows a bent leaf. Its thread holes run down, so that it is too wide for its beads. */
function narrowed(paint: Painter): Painter {
  return (canvas, { width, height }) => {
    canvas.save()
    canvas.scale(1 / beadLengthFactor, 1)
    paint(canvas, { width: beadLengthFactor * width, height })
    canvas.restore()
  }
}

/** Draws the piece as the user has rotated it. Bead size and zoom scale the whole picture. */
export function projectionPainter(piece: Piece, shown: Projection): Painter {
  const paint = painters[pieceKind(piece)](piece, shown)
  const scale = (shown.zoom * shown.beadScale) / defaultBeadScale
  return (canvas, size) => {
    canvas.save()
    canvas.translate((size.width * (1 - scale)) / 2, (size.height * (1 - scale)) / 2)
    canvas.scale(scale, scale)
    paint(canvas, size)
    canvas.restore()
  }
}
