/*
 * Paints a warped square, or a star sewn from several, in one of seven views. The view picks a
 * scene builder from a table; the builder turns grid, rotation and layout variant into a scene,
 * and paintScene draws it with the zoom added. Flat views leave the turn to the scene, whereas the
 * saddle views apply it to the points in space before projecting them. Bead proportions come from
 * the shared delica constant, and only the bead shape comes from the piece.
 */
import { isEmptyBeadColor } from '../../basics/argb'
import { columnCount, type Grid } from '../../basics/grid'
import { rotateInSpace, type SpacePoint } from '../../basics/space'
import { layoutOf, type Piece } from '../piece'
import { foldedPoint, saddleSides } from '../saddle'
import { flatWarpedSquareSide } from '../shaped-placement'
import { warpedSquareSideRows } from '../side-profile'
import type { LayoutVariant } from '../stagger-layout'
import { StitchGeometry } from '../stitch-geometry'
import { boundsOf, type Painter } from './drawing-fit'
import { flatBeads } from './preview-piece'
import { byDepth, type PreviewScene, paintScene } from './preview-scene'
import { delica, flatStar, roundStar } from './star-scenes'

/** The view of a warped square, or of a star sewn from several. */
export type WarpedSquareView =
  'flat' | 'folded' | 'horizontal' | 'vertical' | 'flatStar' | 'flatStarBack' | 'star3D'

/** `turn` rotates flat pictures in their plane and all others about the vertical axis. */
export function warpedSquarePreviewPainter(
  piece: Piece,
  view: WarpedSquareView,
  { turn = 0, zoom = 1 } = {},
): Painter {
  return (canvas, size) => {
    const { grid, beadSize } = piece
    // A grid without columns leaves the canvas untouched.
    if (columnCount(grid) === 0) return
    const scene = scenes[view](grid, turn, layoutOf(piece).variant)
    paintScene(canvas, size, { shape: beadSize.shape }, { ...scene, zoom })
  }
}

const scenes: Record<WarpedSquareView, (grid: Grid, turn: number, variant: LayoutVariant) => PreviewScene> = {
  flat: flatSquare,
  folded: foldedSquare,
  // In space y grows upwards, on the canvas downwards, hence the negated y in both saddle views.
  horizontal: (grid, turn) => saddle(grid, turn, ({ x, y, z }) => ({ x, y: -y, depth: z })),
  // Looks along the x axis instead of the z axis, which shows the same saddle from a quarter turn
  // further round.
  vertical: (grid, turn) => saddle(grid, turn, ({ x, y, z }) => ({ x: -z, y: -y, depth: x })),
  flatStar: (grid, turn, variant) => flatStar(grid, turn, variant, 'front'),
  flatStarBack: (grid, turn, variant) => flatStar(grid, turn, variant, 'back'),
  star3D: roundStar,
}

function flatSquare(grid: Grid, turn: number): PreviewScene {
  const columns = columnCount(grid)
  const geometry = new StitchGeometry({ rows: 4, columns, style: 'warpedSquare', bead: delica })
  return {
    beads: flatBeads(grid, geometry),
    bounds: { left: 0, top: 0, ...geometry.patternSize },
    fillFraction: 0.9,
    turn,
    shadow: { alpha: 51, blur: 3, x: 0.05 * delica.width, y: 0.1 * delica.height },
  }
}

/**
 * Stands in for a side without beads: the unused third side of the folded triangle, or a row that
 * the grid lacks.
 */
const noCells = new Uint32Array()

/** Folded along its diagonal, so that two sides lie on the other two. */
function foldedSquare(grid: Grid, turn: number): PreviewScene {
  const columns = columnCount(grid)
  // For example, 14 columns give 4 side rows, since 4 × 7 / 2 = 14. Passing the number on keeps
  // the triangle's lines the same as those of the square.
  const sideRows = warpedSquareSideRows(columns)
  const geometry = new StitchGeometry({ rows: 3, columns, style: 'triangle', bead: delica, sideRows })
  // The folded square has the outline of a triangle. Its first side stays empty and the other two
  // take two sides of the square.
  const layer = (left: number, right: number) =>
    flatBeads([noCells, grid[left] ?? noCells, grid[right] ?? noCells], geometry)
  // The rear layer is shifted by 0.18 of a bead to the right and down and made paler, so that it
  // shows beside the front one.
  const behind = layer(3, 0).map((hidden) => ({
    ...hidden,
    x: hidden.x + 0.18 * delica.width,
    y: hidden.y + 0.18 * delica.height,
    opacity: 0.72,
  }))
  return {
    beads: [...behind, ...layer(1, 2)],
    bounds: { left: 0, top: 0, ...geometry.patternSize },
    fillFraction: 0.9,
    turn,
    shadow: { alpha: 51, blur: 3, x: 0.08 * delica.width, y: 0.14 * delica.height },
  }
}

interface ProjectedPoint {
  readonly x: number
  readonly y: number
  readonly depth: number
}

/** The square with its natural warp, seen from the side. */
function saddle(grid: Grid, turn: number, project: (point: SpacePoint) => ProjectedPoint): PreviewScene {
  const side = flatWarpedSquareSide(warpedSquareSideRows(columnCount(grid)), delica)
  // The distance of the outermost bead. Starting at 0.001 keeps the divisor in foldedPoint above
  // zero.
  const reach = side.x.reduce((max, x, k) => Math.max(max, Math.hypot(x, side.y[k])), 0.001)
  // saddleSides has four entries, so further rows are ignored. Columns beyond the computed side
  // are cut off too: 25 columns match no side length, fall back to 5 side rows and show 20 beads.
  const points = grid.slice(0, 4).flatMap((cells, squareSide) =>
    Array.from(cells.subarray(0, side.x.length), (colour, k) => {
      const point = foldedPoint({ x: side.x[k], y: side.y[k] }, saddleSides[squareSide], reach)
      return { ...project(rotateInSpace(point, { turn })), colour }
    }),
  )
  // Width and height are swapped because the beads stand a quarter turn from their usual
  // direction. A nearness of 0 gives an opacity of 0.55, a nearness of 1 full opacity.
  const beads = byDepth(points.filter(({ colour }) => !isEmptyBeadColor(colour))).map((point) => ({
    ...point,
    turn: 0,
    width: delica.height,
    height: delica.width,
    opacity: 0.55 + 0.45 * point.nearness,
  }))
  return {
    beads,
    bounds: boundsOf(beads, 1.6),
    fillFraction: 0.88,
    shadow: { alpha: 51, blur: 3, x: 0.12 * delica.height, y: 0.18 * delica.width },
  }
}
