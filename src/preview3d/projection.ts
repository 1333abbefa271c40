import { clamp } from '../basics/rounding'
import { type Piece, type PieceKind, pieceKind } from '../stitch/piece'

/** How the projected preview wraps or folds the grid. */
export type ProjectionMode =
  'flat' | 'horizontal' | 'vertical' | 'rope' | 'loomV' | 'folded' | 'flatStar' | 'flatStarBack' | 'star3D'

/** The state of the preview. Angles are in radians. */
export interface Projection {
  readonly mode: ProjectionMode
  readonly angleX: number
  readonly angleY: number
  readonly zoom: number
  readonly beadScale: number
  readonly hasGap: boolean
  readonly isLocked: boolean
}

export const zoomLimits = { least: 0.5, most: 2 }
export const defaultBeadScale = 0.7

const tubes = ['flat', 'horizontal', 'vertical'] as const

/** In the order of their buttons. Triangles have only one view. */
const modes: Readonly<Record<PieceKind, readonly ProjectionMode[]>> = {
  flat: tubes,
  fringe: tubes,
  ornament: tubes,
  foldedLeaf: tubes,
  bentLeaf: tubes,
  rope: [...tubes, 'rope'],
  vFold: [...tubes, 'loomV'],
  triangle: [],
  warpedSquare: ['flat', 'folded', 'horizontal', 'vertical'],
  star: ['flatStar', 'flatStarBack', 'star3D'],
}

export const modesOf = (piece: Piece) => modes[pieceKind(piece)]

const withoutTubes: readonly PieceKind[] = ['foldedLeaf', 'bentLeaf', 'triangle', 'warpedSquare', 'star']

/** True when the first and the last line of the grid meet, so that a gap can be shown between them. */
export const hasSeam = (piece: Piece, mode: ProjectionMode) =>
  !withoutTubes.includes(pieceKind(piece)) && ['horizontal', 'vertical', 'rope'].includes(mode)

function firstMode(piece: Piece): ProjectionMode {
  const kind = pieceKind(piece)
  if (kind === 'vFold') return 'loomV'
  if (kind === 'star') return 'star3D'
  if (kind === 'triangle') return 'flat'
  return kind === 'rope' || kind === 'warpedSquare' || piece.style === 'brick' ? 'vertical' : 'horizontal'
}

interface Angles {
  readonly angleX: number
  readonly angleY: number
}

const quarter = Math.PI / 2

/** At these angles, letters on the front are readable. */
const initialAngles: Readonly<Record<ProjectionMode, Angles>> = {
  horizontal: { angleX: quarter, angleY: Math.PI },
  vertical: { angleX: 0, angleY: Math.PI },
  rope: { angleX: 0, angleY: Math.PI },
  loomV: { angleX: quarter, angleY: 0 },
  flat: { angleX: 0, angleY: 0 },
  folded: { angleX: 0, angleY: 0 },
  flatStar: { angleX: 0, angleY: 0 },
  flatStarBack: { angleX: 0, angleY: 0 },
  star3D: { angleX: 0, angleY: 0 },
}

/**
 * A warped square is shown from a corner, where most of it is visible, and a leaf from the side, where its curve is.
 */
function initialAnglesOf(piece: Piece, mode: ProjectionMode): Angles {
  const kind = pieceKind(piece)
  if (kind === 'warpedSquare' && mode === 'vertical') return { angleX: (2 * Math.PI) / 3, angleY: 0 }
  if (kind === 'foldedLeaf' && mode !== 'flat') return { angleX: Math.PI / 4, angleY: 0 }
  if (kind === 'bentLeaf' && mode !== 'flat') return initialAngles.vertical
  return initialAngles[mode]
}

export function firstProjection(piece: Piece): Projection {
  const mode = firstMode(piece)
  return {
    mode,
    ...initialAnglesOf(piece, mode),
    zoom: 1,
    beadScale: defaultBeadScale,
    hasGap: false,
    isLocked: true,
  }
}

export function withMode(piece: Piece, shown: Projection, mode: ProjectionMode): Projection {
  return mode === shown.mode ? shown : { ...shown, mode, zoom: 1, ...initialAnglesOf(piece, mode) }
}

/** Restores the initial position of the mode. A warped square that lies flat returns to its upright mode. */
export function resetPosition(piece: Piece, shown: Projection): Projection {
  const leavesMode = pieceKind(piece) === 'warpedSquare' && shown.mode !== 'folded'
  const mode = leavesMode ? 'vertical' : shown.mode
  return { ...shown, mode, zoom: 1, ...initialAnglesOf(piece, mode) }
}

/** Rounded to tenths, so that ten steps up and ten steps down lead back to the same value. */
export function withBeadScale(shown: Projection, steps: 1 | -1): Projection {
  return { ...shown, beadScale: clamp(Math.round(10 * shown.beadScale + steps) / 10, 0.3, 5) }
}

const radiansPerPixel = 0.01
const maxTilt = (5 * Math.PI) / 180

const limitTilt = (angle: number, rest: number) => clamp(angle, rest - maxTilt, rest + maxTilt)

/**
 * Rotates the piece when a finger has moved by (x, y) pixels. A locked piece only rotates around its own axis. An
 * unlocked one also tilts a little.
 */
export function turnedBy(piece: Piece, shown: Projection, x: number, y: number): Projection {
  const kind = pieceKind(piece)
  const { mode, angleX, angleY, isLocked } = shown
  const [aside, down] = [radiansPerPixel * x, radiansPerPixel * y]
  if (kind === 'foldedLeaf' || kind === 'bentLeaf') {
    const rest = initialAnglesOf(piece, mode).angleY
    return { ...shown, angleX: angleX - aside, angleY: isLocked ? angleY : limitTilt(angleY + down, rest) }
  }
  if (kind === 'triangle' || kind === 'warpedSquare' || kind === 'star' || mode === 'loomV') {
    return { ...shown, angleX: angleX - aside }
  }
  if (mode === 'vertical' || mode === 'rope') {
    return { ...shown, angleY: angleY + aside, angleX: isLocked ? angleX : limitTilt(angleX + down, 0) }
  }
  return { ...shown, angleX: angleX + down, angleY: isLocked ? angleY : limitTilt(angleY + aside, Math.PI) }
}
