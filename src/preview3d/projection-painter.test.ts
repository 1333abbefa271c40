/*
 * Tests the painters by the positions of the beads that they draw, not by pixels. One test
 * measures the spacing of neighbouring beads. The other compares the drawings with and without the
 * gap and expects a difference exactly where hasSeam reports a seam, because the gap button
 * depends on that.
 */
import { expect, test } from 'vitest'
import { filledGrid, withBead } from '../basics/grid'
import { defaultDesignBeadSize } from '../stitch/bead-size/bead-sizes'
import { type Piece, pieceOf } from '../stitch/piece'
import { drawnBeads } from '../stitch/previews/drawn-beads.fixture'
import { ropeLayout } from '../stitch/stagger-layout'
import {
  leafEarringLayout,
  loomVLayout,
  russianLeafLayout,
  star5PinLayout,
} from '../stitch/templates/layout-builders'
import { firstProjection, hasSeam, modesOf, type ProjectionMode, withMode } from './projection'
import { projectionPainter } from './projection-painter'

const { widthMm, heightMm } = defaultDesignBeadSize

/**
 * The distance to the next bead in the row, relative to the distance to the bead below, in the middle of the picture.
 */
function shapeOfCell(style: 'loom' | 'brick', mode: ProjectionMode): number {
  const [row, column] = [20, 10]
  const placeOf = (down: number, across: number) => {
    // Each call makes a new grid with one red bead and reads where the first copied bead lands.
    // The spacing comes from comparing these separate drawings.
    const piece = pieceOf(withBead(filledGrid(40, 40), row + down, column + across, 0xffff0000), { style })
    return drawnBeads(projectionPainter(piece, withMode(piece, firstProjection(piece), mode)), 2000).copied[0]
  }
  // Compares with the row after next, because every second row of brick stitch is shifted sideways.
  return (placeOf(0, 1).x - placeOf(0, 0).x) / ((placeOf(2, 0).y - placeOf(0, 0).y) / 2)
}

test.each<ProjectionMode>(['flat', 'horizontal', 'vertical'])('beads keep their shape: %s', (mode) => {
  // Brick beads lie a quarter turn from loom beads, so the expected ratio below is the inverse of
  // this one. One decimal digit allows a deviation of just under 0.05.
  expect(shapeOfCell('loom', mode)).toBeCloseTo(widthMm / heightMm, 1)
  expect(shapeOfCell('brick', mode)).toBeCloseTo(heightMm / widthMm, 1)
})

test.each<[string, Partial<Piece>]>([
  ['a band', {}],
  ['a rope', { style: 'crochet', layout: ropeLayout }],
  ['a loom V', { layout: loomVLayout }],
  ['a folded leaf', { layout: leafEarringLayout }],
  ['a bent leaf', { style: 'brick', layout: russianLeafLayout }],
  ['a warped square', { style: 'warpedSquare' }],
  ['a star', { style: 'warpedSquare', layout: star5PinLayout }],
])('the button for the gap of %s is there where it changes the picture', (_, sewn) => {
  const piece = pieceOf(filledGrid(9, 8, 0xffff0000), sewn)
  for (const mode of modesOf(piece)) {
    const shown = withMode(piece, firstProjection(piece), mode)
    const beads = (hasGap: boolean) => drawnBeads(projectionPainter(piece, { ...shown, hasGap })).copied
    // The drawings are separate arrays, so they are compared as JSON text. The mode stands in both
    // lists only to show in a failure message which mode went wrong.
    expect([mode, JSON.stringify(beads(true)) !== JSON.stringify(beads(false))]).toEqual([
      mode,
      hasSeam(piece, mode),
    ])
  }
})
