import { type Argb, isEmptyBeadColor, noBead } from '../../basics/argb'
import { columnCount, type Grid, mapCells } from '../../basics/grid'
import { type DrawnDesign, designThumbnailPainter } from '../previews/design-thumbnail-painter'
import { fitDrawing, type Painter } from '../previews/drawing-fit'
import { sideProfile } from '../side-profile'
import { type StaggerLayout, staggeredLayout } from '../stagger-layout'
import type { StitchTemplate } from '../templates/template-catalogue'
import { crochetBallPainter, crochetRopePainter } from './crochet-samples'
import { firstChoice, type NewDesignChoice, selectTemplate } from './new-design-choice'
import { type NewPiece, newPiece } from './new-piece'
import { sampleColour } from './sample-colours'

/** A number for each bead; beads whose numbers have the same whole part share a colour. */
type Motif = (row: number, column: number) => number

const diamonds: Motif = (row, column) => (Math.abs(row) + Math.abs(column)) / 2
const arrows: Motif = (row, column) => (row + Math.abs(column)) / 2
const spiral: Motif = (row, column) => (row + column) / 2
const stripes: Motif = (_, column) => Math.abs(column)

/** What a template's picture shows. Rows and columns count from the middle of the piece. */
interface Sample {
  readonly motif: Motif
  /** Fewer beads than the template begins with, so that each can be seen. */
  readonly choice?: Partial<NewDesignChoice>
  /** For a template that leaves the layout to the maker. */
  readonly layout?: StaggerLayout
  /** The columns count from the middle of each row's own beads: the stripes follow a band that wanders. */
  readonly followsBand?: boolean
  /** Brings a piece closer that leaves much of a design's picture empty. A card is smaller. */
  readonly zoom?: number
}

const upright = { rows: 11, columns: 13 }
const lying = { rows: 13, columns: 10 }
const waves = staggeredLayout('columns', { sequence: ['zero', 'zero', 'pos', 'pos', 'pos', 'zero'] })

const samples: Readonly<Record<string, Sample>> = {
  loom: { motif: diamonds, choice: upright },
  peyote_1drop: { motif: diamonds, choice: upright },
  peyote_2drop: { motif: diamonds, choice: { rows: 11, columns: 7 } },
  peyote_gourd: { motif: diamonds, choice: upright },
  brick_1drop: { motif: diamonds, choice: lying },
  brick_2drop: { motif: diamonds, choice: { rows: 7, columns: 10 } },
  brick_gourd: { motif: diamonds, choice: lying },
  brick_3on4: { motif: arrows, choice: { rows: 14, columns: 10 } },
  herringbone: { motif: arrows, choice: { rows: 12, columns: 12 } },
  loom_v: { motif: stripes, choice: { rows: 40, columns: 9 }, zoom: 1.5 },
  crochet_ornament: { motif: diamonds, choice: { rows: 23, columns: 16 } },
  crochet_rope: { motif: spiral, choice: { rows: 40, columns: 7 } },
  warped_square_star: { motif: diamonds, zoom: 1.3 },
  leaf_earring: { motif: stripes, followsBand: true, zoom: 1.2 },
  russian_leaf_earring: { motif: diamonds, zoom: 1.2 },
  fringe_earring: { motif: arrows, choice: { rows: 7, paramA: 17, columns: 11 } },
  custom_layout: { motif: arrows, choice: upright, layout: waves },
}

const sampleOf = ({ id }: StitchTemplate): Sample => samples[id] ?? { motif: diamonds }

/** A small piece in the template's stitch, with a pattern that shows how its beads lie. */
export function templateSample(template: StitchTemplate): NewPiece {
  const { choice, layout } = sampleOf(template)
  const small = { ...selectTemplate(template, firstChoice.beadSize), ...choice }
  const piece = newPiece(small)
  return { ...piece, grid: colouredGrid(small, piece, 1), layout: layout ?? piece.layout }
}

/** The beads of the piece in the colours of its sample, in stripes so many times as wide. */
function colouredGrid(choice: NewDesignChoice, { grid, sideRows }: NewPiece, stripeWidth: number): Grid {
  const { motif, followsBand } = sampleOf(choice.template)
  const middleRow = (grid.length - 1) / 2
  const middleColumns = grid.map((cells) => (followsBand ? middleOfBeads(cells) : (cells.length - 1) / 2))
  const isShaped = grid.some((cells) => cells.some((colour) => !isEmptyBeadColor(colour)))
  const isFringed = choice.template.fringeLength !== undefined
  const lines = sideRows && linesOfSide(sideRows)
  return mapCells(grid, (cell, row, column) => {
    const [down, across] = [row - middleRow, column - middleColumns[row]]
    if (isShaped && isEmptyBeadColor(cell)) return noBead
    if (isFringed && !hasFringeBead(row, across, grid.length - choice.paramA, choice)) return noBead
    return sampleColour((lines ? lines[column] : motif(down, across)) / stripeWidth)
  })
}

function middleOfBeads(cells: Uint32Array): number {
  const isBead = (colour: Argb) => !isEmptyBeadColor(colour)
  return (cells.findIndex(isBead) + cells.findLastIndex(isBead)) / 2
}

/** Brick that widens downwards, and strands from every second bead that are longest in the middle. */
function hasFringeBead(row: number, across: number, brickRows: number, choice: NewDesignChoice): boolean {
  const { columns, paramA: fringe } = choice
  const side = (2 * Math.abs(across)) / columns
  if (row < brickRows) return side < Math.max(0.5, 1 - (brickRows - 1 - row) / columns)
  return Math.round(Math.abs(across)) % 2 === 0 && row - brickRows < fringe * (1 - 0.5 * side)
}

/** Sides of triangles and squares are striped from their middle line outwards. */
function linesOfSide(sideRows: number): number[] {
  const { counts, middleIndex } = sideProfile(sideRows)
  return counts.flatMap((count, line) => Array<number>(count).fill(Math.abs(line - middleIndex)))
}

export function templatePainter(template: StitchTemplate): Painter {
  return piecePainter(template, templateSample(template))
}

/** The piece as it is chosen, before it has a pattern of its own. */
export function choicePainter(choice: NewDesignChoice): Painter {
  const { template, beadSize } = choice
  const shown = withVisibleBeads(choice)
  const piece = newPiece(shown)
  const stripeWidth = Math.max(1, lineCount(piece) / lineCount(templateSample(template)))
  return piecePainter(template, { ...piece, grid: colouredGrid(shown, piece, stripeWidth), beadSize })
}

const lineCount = ({ grid, sideRows }: NewPiece) => sideRows ?? Math.max(grid.length, columnCount(grid))

/** More lines than this cannot be told apart in a small picture, and only cost time. */
const mostLines = 120

function withVisibleBeads(choice: NewDesignChoice): NewDesignChoice {
  const share = mostLines / lineCount(newPiece(choice))
  if (share >= 1) return choice
  const { rows, columns, paramA } = choice
  const [fewerRows, fewerColumns, shorterFringe] = [rows, columns, paramA].map((count) =>
    Math.max(1, Math.round(share * count)),
  )
  return { ...choice, rows: fewerRows, columns: fewerColumns, paramA: shorterFringe }
}

function piecePainter(template: StitchTemplate, piece: DrawnDesign): Painter {
  if (template.id === 'crochet_ornament') return crochetBallPainter(piece.grid)
  if (template.id === 'crochet_rope') return crochetRopePainter(piece.grid)
  const { zoom = 1 } = sampleOf(template)
  return (canvas, size) => {
    canvas.save()
    fitDrawing(canvas, size, { left: 0, top: 0, ...size }, { share: zoom })
    designThumbnailPainter(piece)(canvas, size)
    canvas.restore()
  }
}
