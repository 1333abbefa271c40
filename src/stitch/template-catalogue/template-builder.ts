/*
 * Turns a user's choices for a new design into the grid and layout it starts with. `template`
 * fills in defaults for a catalogue entry, and its default `createPiece` is `flatPiece`, which
 * handles plain rectangles. The helpers for shaped, sided and fringed pieces serve entries that
 * supply their own `createPiece`. Each builder returns the grid together with its layout, since
 * the two must agree on how many lines move as one group.
 */
import { filledGrid, largestGridSide } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import type { StaggerLayout } from '../stagger-layout'
import { applyGridTemplate, type GridTemplate } from '../templates/grid-template'
import { brickDropLayout, fringeLayout, peyoteDropLayout } from '../templates/layout-builders'
import type { GridSize } from '../templates/shaped-grids'
import { effectiveDropCount, snapToGroups } from './drop-count'
import type { InitialPiece, Motif, NewDesignChoice, StitchTemplate } from './stitch-template'

type Named = Pick<StitchTemplate, 'id' | 'name' | 'description' | 'stitchStyle' | 'icon'>

/**
 * Halving makes each colour band two beads wide: distances 0 and 1 give 0 and 0.5, which share the
 * integer part 0, and distances 2 and 3 share 1.
 */
export const diamonds: Motif = (row, column) => (Math.abs(row) + Math.abs(column)) / 2
export const arrows: Motif = (row, column) => (row + Math.abs(column)) / 2
export const spiral: Motif = (row, column) => (row + column) / 2
export const stripes: Motif = (_, column) => Math.abs(column)

/** Creates a template with default values for everything that `details` leaves out. */
export const template = (details: Named & Partial<StitchTemplate>): StitchTemplate => ({
  category: 'bracelet',
  layout: null,
  defaultRows: 20,
  minRows: 1,
  maxRows: 200,
  rowStep: 1,
  defaultColumns: 15,
  minColumns: 1,
  maxColumns: 200,
  columnStep: 1,
  drops: 1,
  ownNumbers: [],
  createPiece: flatPiece,
  sample: { motif: diamonds },
  ...details,
})

function flatPiece({ template, rows, columns, dropCount }: NewDesignChoice): InitialPiece {
  const { stitchStyle, minRows, maxRows, minColumns, maxColumns } = template
  const drops = effectiveDropCount(template, dropCount)
  // Brick staggers rows, so its drop count groups rows and leaves columns single. Other styles
  // group columns, as peyote does.
  const [rowDrops, columnDrops] = stitchStyle === 'brick' ? [drops, 1] : [1, drops]
  const dropLayout = stitchStyle === 'brick' ? brickDropLayout : peyoteDropLayout
  return {
    layout: drops > 1 ? dropLayout(drops) : template.layout,
    grid: filledGrid(
      snapToGroups(rowDrops, rows, maxRows, minRows),
      snapToGroups(columnDrops, columns, maxColumns, minColumns),
    ),
    sideRows: null,
  }
}

/** White beads inside the shape, none outside. */
export const shapedPiece = (shape: GridTemplate, layout: StaggerLayout): InitialPiece => ({
  grid: applyGridTemplate([], shape),
  layout,
  sideRows: null,
})

/** A grid with one row for each side. */
export const sidedPiece = (size: GridSize, layout: StaggerLayout, sideRows: number): InitialPiece => ({
  grid: filledGrid(size.rows, size.columns),
  layout,
  sideRows,
})

export function fringePiece({ template, rows, columns, paramA, dropCount }: NewDesignChoice): InitialPiece {
  const drops = effectiveDropCount(template, dropCount)
  const fringe = clamp(paramA, 1, 100)
  // The fringe is clamped first and its length taken off the upper limit, so that brick and fringe
  // together fit within `largestGridSide`.
  const brickRows = snapToGroups(drops, rows, largestGridSide - fringe, 1)
  return {
    layout: fringeLayout(drops, brickRows),
    grid: filledGrid(brickRows + fringe, columns),
    sideRows: null,
  }
}
