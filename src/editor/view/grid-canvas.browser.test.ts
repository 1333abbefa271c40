/*
 * Checks that painting and hit testing agree, for several stitches, rotations and scales. Every
 * cell gets its own colour, the grid is painted on a real canvas, and the colour found at a cell's
 * place on the screen is decoded back into a row and column. That cell must equal the one that the
 * canvas geometry reports for the same point.
 */
import { expect, test } from 'vitest'
import { argbOf } from '../../basics/argb'
import { type CellReference, type Grid, gridFrom } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import {
  type LayoutVariant,
  ropeLayout,
  type StaggerLayout,
  straightLayout,
} from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { createGridLayers } from '../painters/grid-layers'
import { beginWithGrid } from '../state/edit-pipeline'
import { type StarLens, starLensProvider } from '../state/star-lens'
import { restoreStitch } from '../state/stitch-state'
import { showOpenGrid } from './grid-canvas'
import { openCanvas } from './open-canvas'
import { gridRotationProvider, showGridView } from './view-transform'

const [width, height] = [400, 800]

/** A different colour in every cell. */
const manyColours = (rows: number, columns: number): Grid =>
  gridFrom(
    Array.from({ length: rows }, (_, row) =>
      Array.from({ length: columns }, (_, column) => argbOf(255, 10 * row, 10 * column, 128)),
    ),
  )

/**
 * Replaces the whole body, so each view is painted on fresh canvases. The order of the children
 * must match the destructuring below.
 */
function createFrame() {
  document.body.innerHTML = `
    <div style="position: fixed; width: ${width}px; height: ${height}px">
      <canvas></canvas><canvas></canvas><div></div><div></div>
    </div>`
  const frame = document.body.firstElementChild as HTMLElement
  const [beads, overlay, cursor, glow] = frame.children as unknown as [
    HTMLCanvasElement,
    HTMLCanvasElement,
    HTMLElement,
    HTMLElement,
  ]
  return { frame, beads, overlay, cursor, glow }
}

/** Returns a function that identifies a cell by its colour. Points are relative to the centre of the view. */
function cellFinder(canvas: HTMLCanvasElement): (at: Point) => CellReference {
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
  return ({ x, y }) => {
    // Moves the origin from the centre to the top left corner and counts pixels row by row. In a
    // canvas of 400 by 800, the point (0, 0) is pixel 400 * 400 + 200 = 160200.
    const pixel = Math.floor(canvas.height / 2 + y) * canvas.width + Math.floor(canvas.width / 2 + x)
    // Each pixel takes four bytes, starting with red and green, which hold the row and the column.
    const [red, green] = data.subarray(4 * pixel)
    // Rounding accepts small deviations in colour: a red of 52 still means row 5. Steps of ten fit
    // into a byte up to row 25, and the largest piece here ends at row 23.
    return { row: Math.round(red / 10), column: Math.round(green / 10) }
  }
}

/**
 * Omitted sizes become 9 rows and 8 columns, an omitted layout becomes null, and without a lens
 * the lens state is left alone.
 */
interface Piece {
  readonly style: StitchStyle
  readonly layout?: StaggerLayout
  readonly rows?: number
  readonly columns?: number
  readonly lens?: StarLens
}

const star = (variant: LayoutVariant, shows: StarLens['shows'], square = 0): Piece => ({
  style: 'warpedSquare',
  layout: straightLayout(variant),
  rows: variant === 'warpedSquareStar' ? 4 : 24,
  columns: 14,
  lens: { shows, square },
})

const pieces: Readonly<Record<string, Piece>> = {
  loom: { style: 'loom' },
  peyote: { style: 'peyote' },
  brick: { style: 'brick' },
  crochet: { style: 'crochet' },
  rope: { style: 'crochet', layout: ropeLayout },
  herringbone: { style: 'herringbone' },
  triangle: { style: 'triangle', rows: 3, columns: 14 },
  'warped square': { style: 'warpedSquare', rows: 4, columns: 14 },
  'small star': star('warpedSquareStar', 'front'),
  'front of a star': star('warpedSquareStar6Pin', 'front'),
  'back of a star': star('warpedSquareStar6Pin', 'back'),
  'square of a star': star('warpedSquareStar6Pin', 'warpedSquare', 2),
}

/** Quarter turns, and pixels per drawing unit. */
const views = [
  [0, 6],
  [1, 12.3],
  [2, 12.3],
  [3, 6],
] as const

test.each(Object.keys(pieces))(
  'what is painted under a finger is what the finger touches: %s',
  async (name) => {
    const { style, layout = null, rows = 9, columns = 8, lens } = pieces[name]
    restoreStitch({ style, layout, isLocked: false })
    beginWithGrid({ grid: manyColours(rows, columns) })
    if (lens) starLensProvider.setState(lens)
    for (const [quarterTurns, scale] of views) {
      gridRotationProvider.setState(quarterTurns)
      showGridView({ x: 3.3, y: -5.7, scale })
      const elements = createFrame()
      const stop = showOpenGrid(elements, createGridLayers)
      // A new canvas is 300 pixels wide, so a width of 400 tells that the grid has sized it. The
      // comparison needs one canvas pixel per CSS pixel.
      await expect.poll(() => elements.beads.width).toBe(width)
      // Copies the pixels, so the painting can be stopped before the cells are compared.
      const cellSeenAt = cellFinder(elements.beads)
      stop()
      const canvas = openCanvas()
      // Serves as a loop over the cells here: the callback does the checking, and the returned
      // selection is not used.
      canvas.cellsWhere((x, y) => {
        const cell = cellSeenAt(canvas.gridToScreen({ x, y }))
        expect(canvas.cellAt({ x, y }), `${quarterTurns} turns, scale ${scale}`).toEqual(cell)
        return true
      })
    }
  },
)
