import { expect, test } from 'vitest'
import { filledGrid, withBead } from '../basics/grid'
import { defaultDesignBeadSize } from '../stitch/bead-size/bead-sizes'
import { pieceOf } from '../stitch/piece'
import { drawnBeads } from '../stitch/previews/drawn-beads.fixture'
import { firstProjection, type ProjectionMode, withMode } from './projection'
import { projectionPainter } from './projection-painter'

const { widthMm, heightMm } = defaultDesignBeadSize

/** How much further it is to the next bead than to the bead below, where the piece faces the eye. */
function shapeOfCell(style: 'loom' | 'brick', mode: ProjectionMode): number {
  const [row, column] = [20, 10]
  const placeOf = (down: number, across: number) => {
    const piece = pieceOf(withBead(filledGrid(40, 40), row + down, column + across, 0xffff0000), { style })
    return drawnBeads(projectionPainter(piece, withMode(piece, firstProjection(piece), mode)), 2000).copied[0]
  }
  // Every second row of brick is pushed aside.
  return (placeOf(0, 1).x - placeOf(0, 0).x) / ((placeOf(2, 0).y - placeOf(0, 0).y) / 2)
}

test.each<ProjectionMode>(['flat', 'horizontal', 'vertical'])('beads keep their shape: %s', (mode) => {
  expect(shapeOfCell('loom', mode)).toBeCloseTo(widthMm / heightMm, 1)
  expect(shapeOfCell('brick', mode)).toBeCloseTo(heightMm / widthMm, 1)
})
