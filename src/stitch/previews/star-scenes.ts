import { isEmptyBeadColor, noBead } from '../../basics/argb'
import { columnCount, type Grid } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { rotateInSpace } from '../../basics/space'
import { beadProportionsFor } from '../bead-proportions'
import { defaultDesignBeadSize } from '../bead-size/bead-sizes'
import type { LayoutVariant } from '../stagger-layout'
import {
  layoutStarBeads,
  type Star,
  type StarFace,
  starBaseRadius,
  starCellColour,
  starOf,
  starPinRows,
} from '../star-layout'
import type { VisibleBead } from './bead-brush'
import { boundsOf } from './drawing-fit'
import { byDepth, type PreviewScene } from './preview-scene'

/** Warped squares and their stars are always drawn with this bead. */
export const delica = beadProportionsFor(defaultDesignBeadSize)

/** One face of a star, lying flat. */
export function flatStar(grid: Grid, turn: number, variant: LayoutVariant, face: StarFace): PreviewScene {
  const star = starOf(variant, { rows: grid.length, columns: columnCount(grid) })
  const { beads: places, cellWidth: width, cellHeight: height } = layoutStarBeads(star, face, delica)
  const beads: VisibleBead[] = []
  for (let i = 0; i < places.count; i++) {
    const colour = starCellColour(grid, places, i)
    if (isEmptyBeadColor(colour)) continue
    beads.push({ x: places.x[i], y: places.y[i], turn: places.turn[i], width, height, colour, opacity: 1 })
  }
  return {
    beads,
    bounds: boundsOf(beads, 2 * width),
    fillFraction: 0.9,
    turn,
    shadow: { alpha: 51, blur: 3, x: 0.08 * width, y: 0.14 * height },
  }
}

/** The distance from the viewer to the centre of the star. */
const eyeDistance = 128

/** A star in 3-D: both faces bulge in the middle and meet along the edges of the pins. */
export function roundStar(grid: Grid, turn: number, variant: LayoutVariant): PreviewScene {
  const star = starOf(variant, { rows: grid.length, columns: columnCount(grid) })
  const points = Array.from({ length: star.pins }, (_, pin) => [
    ...roundPin(star, pin, 'front'),
    ...roundPin(star, pin, 'back'),
  ]).flat()
  const rotatedBeads = points.flatMap(({ cell, angle, ...point }) => {
    const colour = grid[cell.row]?.[cell.column] ?? noBead
    if (isEmptyBeadColor(colour)) return []
    const { x, y, z: depth } = rotateInSpace(point, { turn })
    // The direction of a bead line, which runs across its pin, as seen after the rotation.
    const across = Math.atan2(Math.cos(angle), -Math.sin(angle) * Math.cos(turn))
    return { x, y, depth, turn: across, colour }
  })
  const beads = byDepth(rotatedBeads).map((bead) => {
    const scale = clamp(eyeDistance / (eyeDistance - bead.depth), 0.82, 1.18)
    const beadScale = scale * (0.92 + 0.16 * bead.nearness)
    return {
      ...bead,
      x: bead.x * scale,
      y: bead.y * scale,
      width: beadScale * delica.height,
      height: beadScale * delica.width,
      opacity: 0.5 + 0.5 * bead.nearness,
    }
  })
  return {
    beads,
    bounds: boundsOf(beads, 4.8),
    fillFraction: 0.88,
    shadow: { alpha: 43, blur: 3, x: 0.1 * delica.height, y: 0.15 * delica.width },
  }
}

function roundPin(star: Star, pin: number, face: StarFace) {
  const angle = (2 * Math.PI * pin) / star.pins - Math.PI / 2
  const lines = starPinRows(star, pin, face)
  const innerRadius = starBaseRadius(star.pins, delica.height)
  return lines.flatMap((cells, line) => {
    // Both faces share the bead at the tip; it is drawn once.
    if (line === 0 && face === 'front') return []
    const radius = innerRadius + (lines.length - 1 - line) * 0.98 * delica.width
    const middle = (cells.length - 1) / 2
    return cells.map((cell, k) => {
      const offset = (k - middle) * 1.03 * delica.height
      const thickness = bulge(
        star.side.sideRows,
        line / (lines.length - 1),
        middle && Math.abs(k / middle - 1),
      )
      return {
        cell,
        angle,
        x: Math.cos(angle) * radius - Math.sin(angle) * offset,
        y: Math.sin(angle) * radius + Math.cos(angle) * offset,
        z: face === 'front' ? thickness : -thickness,
      }
    })
  })
}

/**
 * The thickness of one half of the star: `fromTip` runs from 0 at the tip of a pin to 1 at the centre, `fromMiddle` from 0
 * in the middle of a line to 1 at its ends.
 */
function bulge(sideRows: number, fromTip: number, fromMiddle: number): number {
  const ridge = 1 - 0.42 * fromMiddle ** 2
  const belly = clamp(1 - Math.abs(fromTip - 0.55) / 0.55, 0, 1)
  const dome =
    delica.height * (sideRows / 2) * fromTip ** 0.82 * (1 - 0.18 * fromMiddle) +
    (0.34 * belly + 0.38 * fromTip ** 2.35) * ridge * delica.height
  const pastHalf = clamp((fromTip - 0.5) / 0.2, 0, 1)
  const edge = fromMiddle ** 2.2 * (1 - pastHalf ** 2 * (3 - 2 * pastHalf))
  return Math.max(0.38 * delica.height * edge, dome * (1 - edge))
}
