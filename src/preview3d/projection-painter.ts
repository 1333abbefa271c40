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

/** Painters of tubes and flat pieces draw beads slimmer than they are. */
const stretch = 4 / 3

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
      ? vFoldPreviewPainter(piece, { turn: shown.angleX, zoom: 1 })
      : tubeOrFlat(piece, shown),
  foldedLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : leafEarringPreviewPainter(piece, { turn: shown.angleX, tilt: shown.angleY, share }),
  bentLeaf: (piece, shown) =>
    shown.mode === 'flat'
      ? tubeOrFlat(piece, shown)
      : russianLeafPreviewPainter(piece, { turn: shown.angleX + Math.PI, tilt: shown.angleY, share }),
}

function tubeOrFlat(piece: Piece, { mode, angleX, angleY, hasGap }: Projection): Painter {
  const pose = { tilt: angleX, turn: angleY, gap: hasGap ? 0.05 : 0, share }
  if (mode === 'flat') return stretched(flatGridPainter(piece))
  if (mode === 'horizontal') return stretched(horizontalTubePainter(piece, pose))
  return stretched(verticalTubePainter(piece, pose, mode === 'rope'))
}

function stretched(paint: Painter): Painter {
  return (canvas, { width, height }) => {
    canvas.save()
    canvas.scale(stretch, 1)
    paint(canvas, { width: width / stretch, height })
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
