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
import { type Projection, usualBeadScale } from './projection'

/** At first the piece fills so much of its room. */
const share = 0.9

/** Painters of bent pieces draw beads a quarter shorter along their holes than they are. */
const missingLength = 4 / 3

function withLongerBeads(piece: Piece): Piece {
  const { beadSize } = piece
  return { ...piece, beadSize: { ...beadSize, widthMm: missingLength * beadSize.widthMm } }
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
      ? fittedLying(vFoldPreviewPainter(withLongerBeads(piece), { turn: shown.angleX, zoom: 1 }))
      : tubeOrFlat(piece, shown),
  foldedLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : leafEarringPreviewPainter(withLongerBeads(piece), {
          turn: shown.angleX,
          tilt: shown.angleY,
          share,
        }),
  bentLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : narrowed(
          russianLeafPreviewPainter(piece, { turn: shown.angleX + Math.PI, tilt: shown.angleY, share }),
        ),
}

function tubeOrFlat(piece: Piece, { mode, angleX, angleY, hasGap }: Projection): Painter {
  if (mode === 'flat') return flatGridPainter(piece)
  const pose = { tilt: angleX, turn: angleY, gap: hasGap ? 0.05 : 0, share }
  const sewn = withLongerBeads(piece)
  return mode === 'horizontal'
    ? horizontalTubePainter(sewn, pose)
    : verticalTubePainter(sewn, pose, mode === 'rope')
}

/** A folded band is fitted as it was woven, but rests turned by a quarter. */
function fittedLying(paint: Painter): Painter {
  return (canvas, { width, height }) => {
    canvas.save()
    canvas.translate((width - height) / 2, (height - width) / 2)
    paint(canvas, { width: height, height: width })
    canvas.restore()
  }
}

/** A bent leaf is wide for its beads, whose holes run down. */
function narrowed(paint: Painter): Painter {
  return (canvas, { width, height }) => {
    canvas.save()
    canvas.scale(1 / missingLength, 1)
    paint(canvas, { width: missingLength * width, height })
    canvas.restore()
  }
}

/** The piece as the user has turned it. Bead size and pinch enlarge every kind of picture alike. */
export function projectionPainter(piece: Piece, shown: Projection): Painter {
  const paint = painters[pieceKind(piece)](piece, shown)
  const scale = (shown.zoom * shown.beadScale) / usualBeadScale
  return (canvas, size) => {
    canvas.save()
    canvas.translate((size.width * (1 - scale)) / 2, (size.height * (1 - scale)) / 2)
    canvas.scale(scale, scale)
    paint(canvas, size)
    canvas.restore()
  }
}
