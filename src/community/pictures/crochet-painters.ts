import { columnCount, rowCount } from '../../basics/grid'
import type { Piece } from '../../stitch/piece'
import type { VisibleBead } from '../../stitch/previews/bead-brush'
import type { Painter } from '../../stitch/previews/drawing-fit'
import { mapBeads } from '../../stitch/previews/preview-piece'
import { paintScene } from '../../stitch/previews/preview-scene'

/** A bead crochet ball: each row of the grid runs around it, each column from top to bottom. */
export function ballPainter({ grid }: Piece): Painter {
  const [rows, columns] = [rowCount(grid), columnCount(grid)]
  const beadHeight = Math.PI / rows
  const beads = mapBeads(grid, (row, column, colour): VisibleBead & { readonly depth: number } => {
    const latitude = (row + 0.5 + (column % 2) / 2) * beadHeight - Math.PI / 2
    const longitude = ((column + 0.5) / columns - 0.5) * 2 * Math.PI
    const ring = Math.max(0, Math.cos(latitude))
    return {
      x: ring * Math.sin(longitude),
      y: Math.sin(latitude),
      turn: 0,
      width: 1.06 * ring * ((2 * Math.PI) / columns) * Math.abs(Math.cos(longitude)),
      height: 1.06 * beadHeight * Math.max(0.25, ring),
      colour,
      opacity: 1,
      depth: ring * Math.cos(longitude),
    }
  }).filter(({ depth, width }) => depth > 0.02 && width > 0)
  const bounds = { left: -1, top: -1, width: 2, height: 2 }
  const shadow = { alpha: 90, blur: 0.07, x: 0.05, y: 0.08 }
  return (canvas, size) => {
    // The brush needs one bead size: that of the largest beads, in the middle.
    const largest = beads.toSorted((one, other) => other.width - one.width)
    paintScene(canvas, size, { shape: 'round' }, { beads: largest, bounds, fillFraction: 0.8, shadow })
  }
}

/** The radius of the ring that a closed rope forms, in beads. */
const ringRadius = 11
/** The distance between two rounds of beads. */
const roundLength = 0.86
/** The visible section of the ring, which shows its curve. */
const ringFrame = { left: -5.5, top: -ringRadius - 2.6, width: 18, height: 13.5 }

/** A rope closed to a bangle that extends beyond the frame. All beads are wound in one helix. */
export function banglePainter({ grid }: Piece): Painter {
  const colours = mapBeads(grid, (_row, _column, colour) => colour)
  // Every second round has one bead less.
  const around = columnCount(grid) - 0.5
  const thickness = around / (2 * Math.PI)
  const count = colours.length === 0 ? 0 : Math.floor((2 * Math.PI * ringRadius * around) / roundLength)
  const beads = Array.from({ length: count }, (_, bead): VisibleBead & { readonly depth: number } => {
    const roll = (2 * Math.PI * bead) / around
    const angle = (2 * Math.PI * bead) / count
    const radius = ringRadius + thickness * Math.sin(roll)
    return {
      x: radius * Math.cos(angle),
      y: radius * Math.sin(angle),
      turn: angle + Math.PI / 2,
      width: 0.98,
      height: Math.max(0.4, Math.cos(roll)),
      colour: colours[bead % colours.length],
      opacity: 1,
      depth: Math.cos(roll),
    }
  })
  const visibleBeads = beads
    .filter(({ depth, y }) => depth > -0.1 && y < 4)
    .sort((one, other) => one.depth - other.depth)
  const shadow = { alpha: 80, blur: 0.25, x: 0.2, y: 0.35 }
  return (canvas, size) =>
    paintScene(
      canvas,
      size,
      { shape: 'round' },
      { beads: visibleBeads, bounds: ringFrame, fillFraction: 1, shadow },
    )
}
