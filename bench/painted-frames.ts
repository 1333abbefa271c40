/*
 * Counts the frames per second that the grid painters reach over the whole screen. `framesPainted`
 * puts a canvas over the page, paints until the layers report no further change, and then has
 * `countFrames` run one step per animation frame. The activity chooses the step: three of them go
 * through the grid layers, while `plain` goes through `paintEveryBead` for comparison. The steps
 * share `config`, which painting replaces with each new bead.
 */
import { withBead } from '../src/basics/grid'
import { letterTable } from '../src/colour/bead-letters'
import { registerBuiltInBeadColours } from '../src/colour/colour-database'
import { paintBead, paintLetter } from '../src/editor/painters/bead-painter'
import { createGridLayers } from '../src/editor/painters/grid-layers'
import type { CanvasView, GridPainterConfig } from '../src/editor/painters/grid-painter-config'
import { patternPlaces, visitBeads } from '../src/editor/painters/pattern-places'
import { shownPattern } from '../src/editor/painters/shown-pattern.fixture'
import { sideProfile } from '../src/stitch/side-profile'
import { straightLayout } from '../src/stitch/stagger-layout'
import { beadGrid } from './bead-grid'

const look = { isRealistic: true, showsLetters: true, sideRows: 35 }
/**
 * Gives the star and the triangle their number of columns. It has to come from the same number of
 * side rows as in `look`, so change both together.
 */
const beadsOfSide = sideProfile(35).beads
const designs: Record<string, GridPainterConfig> = {
  peyote: shownPattern({ ...look, grid: beadGrid(300, 300, 1), style: 'peyote' }),
  star: shownPattern({
    ...look,
    grid: beadGrid(24, beadsOfSide, 1),
    style: 'warpedSquare',
    layout: straightLayout('warpedSquareStar6Pin'),
    starLens: { shows: 'front', square: 0 },
  }),
  triangle: shownPattern({ ...look, grid: beadGrid(3, beadsOfSide, 1), style: 'triangle' }),
}

/** What happens while frames are counted. `plain` pans while every bead is drawn in each frame. */
type Activity = 'paint' | 'pan' | 'pinch' | 'plain'

/** Frames per second on the whole screen, with the design centred. */
export async function framesPainted(name: string, activity: Activity, seconds = 3): Promise<number> {
  await registerBuiltInBeadColours()
  const canvas = document.createElement('canvas')
  canvas.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; z-index: 9; background: white'
  document.body.append(canvas)
  let config = designs[name]
  const { size } = patternPlaces(config)
  // Centres the design and then shifts it by `moved` pixels on both axes. On a screen 412 wide, a
  // design of 300 units at scale 4 starts at (412 - 1200) / 2 = -394.
  const viewAt = (scale: number, moved: number): CanvasView => ({
    width: innerWidth,
    height: innerHeight,
    left: (innerWidth - size.width * scale) / 2 + moved,
    top: (innerHeight - size.height * scale) / 2 + moved,
    scale,
    pixelRatio: devicePixelRatio,
    isZooming: activity === 'pinch',
  })
  let isSettled = false
  const layers = createGridLayers(() => {
    isSettled = false
  })
  layers.show(config)
  while (!isSettled) {
    // Set before painting, so that a change reported during the paint or the wait for the next
    // frame clears it again and causes another round. Set afterwards, it would hide that report
    // and the count would begin with unfinished layers.
    isSettled = true
    layers.paint(canvas, { ...viewAt(4, 0), isZooming: false })
    await new Promise(requestAnimationFrame)
  }

  const steps: Record<Activity, (frame: number) => void> = {
    // Walks over 20 neighbouring beads of the middle row and switches colour after each walk. A
    // bead therefore gets another colour than on the walk before, and there is something new to
    // paint.
    paint: (frame) => {
      const row = Math.floor(config.grid.length / 2)
      const column = Math.floor(config.grid[0].length / 2) + (frame % 20)
      config = {
        ...config,
        grid: withBead(config.grid, row, column, frame % 40 < 20 ? 0xffe63946 : 0xffffb703),
      }
      layers.show(config)
      layers.paint(canvas, viewAt(4, 0))
    },
    // Sways 200 pixels to either side, once in about 126 frames. The pinch below has the same
    // rhythm and takes the scale from 2 to 6.
    pan: (frame) => layers.paint(canvas, viewAt(4, 200 * Math.sin(frame / 20))),
    pinch: (frame) => layers.paint(canvas, viewAt(4 + 2 * Math.sin(frame / 20), 0)),
    plain: (frame) => paintEveryBead(canvas, config, viewAt(4, 200 * Math.sin(frame / 20))),
  }
  const rate = await countFrames(steps[activity], seconds)
  layers.close()
  canvas.remove()
  return rate
}

function countFrames(step: (frame: number) => void, seconds: number): Promise<number> {
  return new Promise((resolve) => {
    let frame = 0
    let start = 0
    const next = (now: number) => {
      start ||= now
      // The first call only sets the start, so the steps done equal the intervals passed: 181
      // steps in 3.017 s are 60 frames per second. At least two steps are taken, even if a single
      // one lasts longer than the whole time.
      if (frame > 1 && now - start > 1000 * seconds) return resolve((1000 * frame) / (now - start))
      step(frame++)
      requestAnimationFrame(next)
    }
    requestAnimationFrame(next)
  })
}

function paintEveryBead(canvas: HTMLCanvasElement, config: GridPainterConfig, view: CanvasView): void {
  const { grid, beadSize } = config
  const { width, height, left, top, scale, pixelRatio } = view
  const places = patternPlaces(config)
  const { cellWidth, cellHeight } = places.star ?? places.geometry
  const cell = { width: cellWidth, height: cellHeight }
  const style = { shape: beadSize.shape, isRealistic: true, emptyCells: 'faint' } as const
  const letters = letterTable(grid, [])
  // The screen in units of the design: a left edge of -394 at scale 4 means that the view begins
  // at 98.5.
  const seen = { left: -left / scale, top: -top / scale, width: width / scale, height: height / scale }
  // Setting the size also clears the canvas and resets its transform, so the scales below don't
  // add up from frame to frame.
  canvas.width = width * pixelRatio
  canvas.height = height * pixelRatio
  const context = canvas.getContext('2d')!
  context.scale(pixelRatio, pixelRatio)
  // The offset is in screen pixels, so it has to come before the scale of the design.
  context.translate(left, top)
  context.scale(scale, scale)
  visitBeads(places, seen, (row, column, x, y, lean) => {
    const colour = grid[row][column]
    context.save()
    context.translate(x, y)
    context.rotate(lean)
    paintBead(context, colour, cell, style)
    // Takes back the lean of the bead but keeps its place, so the letter stands upright.
    context.rotate(-lean)
    paintLetter(context, letters.get(colour) ?? '', colour, cell)
    context.restore()
  })
}
