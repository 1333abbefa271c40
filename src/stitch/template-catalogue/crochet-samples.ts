/*
 * Makes painters for the sample pictures of crocheted pieces: a rope hanging as a tube and a ball
 * seen from the front. Both do their preparation once and return a function that can paint at any
 * size.
 */
import { columnCount } from '../../basics/grid'
import type { Piece } from '../piece'
import type { Painter } from '../previews/drawing-fit'
import { paintScene } from '../previews/preview-scene'
import { verticalTubePainter } from '../previews/tube-preview-painter'
import { sampleColour } from './sample-colours'

/** A crocheted rope is recognised by its shape, which the flat pattern does not show. */
export function crochetRopePainter(piece: Piece): Painter {
  const rope = {
    ...piece,
    beadSize: { ...piece.beadSize, widthMm: 1.2, heightMm: 1.6, shape: 'round' },
  } as const
  const paint = verticalTubePainter(rope, { tilt: 0, turn: Math.PI, gap: 0 }, true)
  return (canvas, size) => {
    // Thick ropes are drawn with smaller beads. Long ones continue beyond the picture.
    const scale = (0.75 * size.height) / Math.max(150, 13 * columnCount(piece.grid))
    // The tube painter gets the size divided by the scale, so that it still covers the whole
    // picture. Restoring the canvas keeps the scale from affecting later drawing.
    canvas.save()
    canvas.scale(scale, scale)
    paint(canvas, { width: size.width / scale, height: size.height / scale })
    canvas.restore()
  }
}

/** A ball with as many beads as the grid has cells. */
export function crochetBallPainter({ grid }: Piece): Painter {
  // A ball with r rings has about 4r² / π beads, counting the back. Solved for r, a grid of 79 by
  // 38 gives 49 rings.
  const rings = Math.max(3, Math.round(Math.sqrt((Math.PI * grid.length * columnCount(grid)) / 4)))
  const beadLength = Math.PI / rings
  const beads = Array.from({ length: rings }, (_, ring) => {
    const latitude = (ring + 0.5) * beadLength - Math.PI / 2
    const ringRadius = Math.cos(latitude)
    const inFront = Math.max(2, Math.round(rings * ringRadius))
    return Array.from({ length: inFront }, (_, k) => {
      // Odd rings are shifted by half a bead, so that neighbouring rings interlock.
      const longitude = ((k + 0.25 + (ring % 2) / 2) / inFront - 0.5) * Math.PI
      // Beads get narrower towards the edge and flatter towards the poles, but the lower limits
      // keep them visible.
      return {
        x: ringRadius * Math.sin(longitude),
        y: Math.sin(latitude),
        turn: 0,
        width: beadLength * Math.max(0.3, Math.cos(longitude)),
        height: beadLength * Math.max(0.35, ringRadius),
        colour: sampleColour((5 * longitude) / Math.PI + (17 * ring) / (3 * rings) + 5),
        opacity: 1,
      }
    })
  }).flat()
  const bounds = { left: -1.1, top: -1.1, width: 2.2, height: 2.2 }
  const shadow = { alpha: 60, blur: 0.04, x: 0.03, y: 0.05 }
  return (canvas, size) =>
    paintScene(canvas, size, { shape: 'round' }, { beads, bounds, fillFraction: 0.9, shadow })
}
