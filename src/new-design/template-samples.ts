import { type Argb, isEmptyBeadColor, noBead } from '../basics/argb'
import { columnCount, type Grid, mapCells } from '../basics/grid'
import type { Piece } from '../stitch/piece'
import { designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { fitDrawing, type Painter } from '../stitch/previews/drawing-fit'
import { sideProfile } from '../stitch/side-profile'
import { firstChoice, selectTemplate } from '../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../stitch/template-catalogue/new-piece'
import { sampleColour } from '../stitch/template-catalogue/sample-colours'
import type { NewDesignChoice, StitchTemplate } from '../stitch/template-catalogue/stitch-template'

/** A small piece in the template's stitch, with a pattern that shows how the beads are arranged. */
function templateSample(template: StitchTemplate): Piece {
  const { choice, layout } = template.sample
  const small = { ...selectTemplate(template, firstChoice.beadSize), ...choice }
  const piece = newPiece(small)
  return { ...piece, grid: colouredGrid(small, piece, 1), layout: layout ?? piece.layout }
}

/** Colours the beads of a piece in the stripes of its template's sample. `stripeWidth` scales the stripes. */
function colouredGrid(choice: NewDesignChoice, { grid, sideRows }: Piece, stripeWidth: number): Grid {
  const { motif, followsBand } = choice.template.sample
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

/**
 * Whether a fringe earring has a bead here: a brick part that widens downwards, and strands from every second bead. The
 * strands are longest in the middle.
 */
function hasFringeBead(row: number, across: number, brickRows: number, choice: NewDesignChoice): boolean {
  const { columns, paramA: fringe } = choice
  const side = (2 * Math.abs(across)) / columns
  if (row < brickRows) return side < Math.max(0.5, 1 - (brickRows - 1 - row) / columns)
  return Math.round(Math.abs(across)) % 2 === 0 && row - brickRows < fringe * (1 - 0.5 * side)
}

/** The distance of each bead in a side from the side's middle line. The stripes of triangles and squares follow it. */
function linesOfSide(sideRows: number): number[] {
  const { counts, middleIndex } = sideProfile(sideRows)
  return counts.flatMap((count, line) => Array<number>(count).fill(Math.abs(line - middleIndex)))
}

export function templatePainter(template: StitchTemplate): Painter {
  return piecePainter(template, templateSample(template))
}

/** Paints the chosen piece in the sample colours of its template. */
export function choicePainter(choice: NewDesignChoice): Painter {
  const { template } = choice
  const shown = withVisibleBeads(choice)
  const piece = newPiece(shown)
  const stripeWidth = Math.max(1, lineCount(piece) / lineCount(templateSample(template)))
  return piecePainter(template, { ...piece, grid: colouredGrid(shown, piece, stripeWidth) })
}

const lineCount = ({ grid, sideRows }: Piece) => sideRows ?? Math.max(grid.length, columnCount(grid))

/** More lines cannot be distinguished in a small picture and only cost time. */
const maxLines = 120

function withVisibleBeads(choice: NewDesignChoice): NewDesignChoice {
  const share = maxLines / lineCount(newPiece(choice))
  if (share >= 1) return choice
  const { rows, columns, paramA } = choice
  const [fewerRows, fewerColumns, shorterFringe] = [rows, columns, paramA].map((count) =>
    Math.max(1, Math.round(share * count)),
  )
  return { ...choice, rows: fewerRows, columns: fewerColumns, paramA: shorterFringe }
}

function piecePainter(template: StitchTemplate, piece: Piece): Painter {
  const { painter, zoom = 1 } = template.sample
  if (painter) return painter(piece)
  return (canvas, size) => {
    canvas.save()
    fitDrawing(canvas, size, { left: 0, top: 0, ...size }, { fillFraction: zoom })
    designThumbnailPainter(piece)(canvas, size)
    canvas.restore()
  }
}
