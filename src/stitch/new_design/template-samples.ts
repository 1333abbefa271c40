import { isEmptyBeadColor, noBead } from '../../colour/argb'
import { columnCount, mapCells } from '../../model/grid'
import { designThumbnailPainter } from '../previews/design-thumbnail-painter'
import type { Painter } from '../previews/drawing-fit'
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
  readonly hasBead?: (row: number, column: number) => boolean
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
  loom_v: { motif: stripes, choice: { rows: 40, columns: 9 } },
  crochet_rope: { motif: spiral, choice: { rows: 40, columns: 7 } },
  fringe_earring: {
    motif: arrows,
    choice: { rows: 7, paramA: 17, columns: 11 },
    // A triangle, and strands from every second bead that are longest in the middle.
    hasBead: (row, column) =>
      row < -5 ? 2 * Math.abs(column) < row + 16 : column % 2 === 0 && 2 * Math.abs(column) < 16 - row,
  },
  custom_layout: { motif: arrows, choice: upright, layout: waves },
}

/** A small piece in the template's stitch, with a pattern that shows how its beads lie. */
export function templateSample(template: StitchTemplate): NewPiece {
  const { motif, choice, layout, hasBead = () => true }: Sample = samples[template.id] ?? { motif: diamonds }
  const piece = newPiece({ ...selectTemplate(template, firstChoice.beadSize), ...choice })
  const { grid, sideRows } = piece
  const middleRow = (grid.length - 1) / 2
  const middleColumn = (columnCount(grid) - 1) / 2
  const isShaped = grid.some((cells) => cells.some((colour) => !isEmptyBeadColor(colour)))
  const lines = sideRows && linesOfSide(sideRows)
  const sample = mapCells(grid, (cell, row, column) => {
    const [down, across] = [row - middleRow, column - middleColumn]
    if ((isShaped && isEmptyBeadColor(cell)) || !hasBead(down, across)) return noBead
    return sampleColour(lines ? lines[column] : motif(down, across))
  })
  return { ...piece, grid: sample, layout: layout ?? piece.layout }
}

/** Sides of triangles and squares are striped from their middle line outwards. */
function linesOfSide(sideRows: number): number[] {
  const { counts, middleIndex } = sideProfile(sideRows)
  return counts.flatMap((count, line) => Array<number>(count).fill(Math.abs(line - middleIndex)))
}

export function templatePainter(template: StitchTemplate): Painter {
  if (template.id === 'crochet_ornament') return crochetBallPainter
  const piece = templateSample(template)
  return template.id === 'crochet_rope' ? crochetRopePainter(piece.grid) : designThumbnailPainter(piece)
}
