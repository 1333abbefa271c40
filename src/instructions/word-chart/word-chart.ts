/*
 * Turns a bead pattern into the ordered steps of a written word chart. A piece is first sorted by
 * kind: earring shapes, stars and ropes have generators of their own, and the other kinds go on to
 * a second table chosen by stitch style. The planned steps are then cut to the wanted length, and
 * last of all their positions are looked up in the grid to get lettered colour runs. Steps
 * recorded by the user replace the generated ones when their size matches the grid, and each
 * exported function repeats that check, so all three need the same recording.
 */
import { type Argb, noBead } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import { layoutOf, type Piece, type PieceKind, pieceKind } from '../../stitch/piece'
import { firstAxis } from '../../stitch/stagger-layout'
import { starPinCount } from '../../stitch/star-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { widenLeafGrid } from '../../stitch/templates/leaf-side-by-side'
import { bandSteps, peyoteAsBrickSteps } from './brick-bands'
import { splitColumnSteps, wholeColumnSteps } from './column-steps'
import { recordedSteps } from './custom-instructions'
import { cutSteps } from './cut-steps'
import { foldedLeafSteps, fringeSteps, russianLeafSteps } from './earring-steps'
import { herringboneSteps } from './herringbone-pairs'
import { dropCountOf, rowBands } from './line-groups'
import { loomRowSteps, ropeSteps } from './loom-rows'
import { peyoteRowSteps } from './peyote-rows'
import type { ReadingOptions } from './reading-options'
import { triangleSteps, warpedSquareStarSteps, warpedSquareSteps } from './ring-steps'
import type { ColorRun, CustomInstructions, PlannedStep, WordChartStep } from './step-model'
import { tubularRounds } from './tubular-rounds'

export interface ChartOptions extends ReadingOptions {
  /** Leftward steps list the bead that is picked up first on the left. */
  readonly classicReadingMode: boolean
}

type Letters = ReadonlyMap<Argb, string>
type Generator = (piece: Piece, options: ReadingOptions) => PlannedStep[]

const byStitch: Readonly<Record<StitchStyle, Generator>> = {
  loom: ({ grid }, options) => loomRowSteps(grid, options),
  peyote: (piece, options) => {
    // The tutorial style picks the order of the beads, and tubular pieces then have those steps
    // regrouped, whichever order was picked.
    const steps =
      options.tutorialStyle === 'columnByColumn' ? peyoteAsBrickSteps(piece) : peyoteRowSteps(piece, options)
    return options.isTubular ? tubularRounds(piece, steps) : steps
  },
  // Row by row works in whole bands of rows. Other tutorial styles build the chart from split
  // columns, and the two start options are not read here for them.
  brick: (piece, options) =>
    options.tutorialStyle === 'rowByRow'
      ? bandSteps(piece.grid, rowBands(piece), {
          startFromWidest: options.startFromWidestRow,
          startFromBottom: options.brickStartFromBottom,
        })
      : splitColumnSteps(piece, options),
  triangle: ({ grid, sideRows }) => triangleSteps(grid, sideRows),
  crochet: wholeColumnSteps,
  herringbone: ({ grid }) => herringboneSteps(grid),
  warpedSquare: ({ grid, sideRows }) => warpedSquareSteps(grid, sideRows),
}

/**
 * Must be declared before `byKind`, whose initialiser reads it. `byStitch` is only read when a
 * piece arrives.
 */
const flat: Generator = (piece, options) => byStitch[piece.style](piece, options)

const byKind: Readonly<Record<PieceKind, Generator>> = {
  flat,
  triangle: flat,
  warpedSquare: flat,
  // The number of pins depends on the layout's variant, so the layout is resolved from the style
  // first.
  star: ({ grid, sideRows, style, layout }) =>
    warpedSquareStarSteps(grid, starPinCount(layoutOf({ style, layout }).variant), sideRows),
  foldedLeaf: foldedLeafSteps,
  bentLeaf: russianLeafSteps,
  vFold: flat,
  fringe: fringeSteps,
  ornament: flat,
  rope: ({ grid }, options) => ropeSteps(grid, options),
}

/**
 * Generates the steps for weaving a piece. A folded leaf must already be opened out, see `wovenPiece`. Steps that the
 * user recorded for a grid of this size are used instead of generated ones.
 */
export function generateWordChartSteps(
  piece: Piece,
  options: ChartOptions,
  letters: Letters,
  recorded: CustomInstructions | null = null,
): WordChartStep[] {
  const { grid } = piece
  // A grid without rows ends here, before a generator or the cutting sees it.
  if (rowCount(grid) === 0) return []
  const steps = isForGrid(recorded, grid)
    ? recordedSteps(recorded, grid)
    : byKind[pieceKind(piece)](piece, options)
  // With a step size of 3 and a unit of 2, steps are cut at 6 beads.
  const limit = options.stepSize * stepSizeUnit(piece, recorded)
  // Cutting comes first, so that the colour runs and bead counts describe the final steps and no
  // run spans two of them.
  return withColours(grid, letters, cutSteps(steps, limit, options.classicReadingMode))
}

/**
 * The piece with the grid that its steps refer to. Only a folded leaf changes: it is opened out, unless the user
 * recorded the steps.
 */
export function wovenPiece(piece: Piece, recorded: CustomInstructions | null = null): Piece {
  const opens = pieceKind(piece) === 'foldedLeaf' && !isForGrid(recorded, piece.grid)
  return opens ? { ...piece, grid: widenLeafGrid(piece.grid) } : piece
}

/**
 * Without a recording the left side is undefined, which equals no row count, so `recorded.columns`
 * is never read on null.
 */
const isForGrid = (recorded: CustomInstructions | null, grid: Grid): recorded is CustomInstructions =>
  recorded?.rows === rowCount(grid) && recorded.columns === columnCount(grid)

/**
 * These kinds count single beads in `stepSizeUnit`, whatever their layout.
 */
const earrings: readonly PieceKind[] = ['foldedLeaf', 'bentLeaf', 'fringe', 'star']

/**
 * The number of beads that one unit of "beads per step" stands for. Beads that are woven together are never separated.
 */
export function stepSizeUnit(piece: Piece, recorded: CustomInstructions | null = null): number {
  const layout = layoutOf(piece)
  const axis = firstAxis(layout)
  // Staggered columns move together only in peyote, staggered rows in every style.
  const movesTogether = axis === 'rows' || (axis === 'columns' && piece.style === 'peyote')
  return movesTogether && !earrings.includes(pieceKind(piece)) && !isForGrid(recorded, piece.grid)
    ? dropCountOf(layout)
    : 1
}

function withColours(grid: Grid, letters: Letters, steps: readonly PlannedStep[]): WordChartStep[] {
  return steps.map((step) => {
    const colorRuns: ColorRun[] = []
    let count = 0
    let last: Argb | undefined
    // Before the first bead there is no colour yet, so nothing is pushed. A step without positions
    // ends up with no runs.
    const endRun = () => {
      if (last !== undefined) colorRuns.push({ letter: letters.get(last) ?? '?', count, color: last })
    }
    for (const { row, column } of step.positions) {
      // Empty cells form runs too and count towards `beadCount`. The colours A, A, B give a run of
      // 2 and a run of 1.
      const color = grid[row][column] ?? noBead
      if (color !== last) {
        endRun()
        last = color
        count = 0
      }
      count++
    }
    endRun()
    return { ...step, colorRuns, beadCount: step.positions.length }
  })
}
