/*
 * Turns the user's choice for a new design into its first grid, its stagger layout and, for pieces
 * built from sides, the number of side rows. The template's id picks the path: triangles and
 * warped squares get an empty grid sized from their side rows, other shaped pieces get a grid
 * template applied, and whatever has no case of its own becomes a fringe or a plain rectangle.
 * Nothing is kept between calls, so the same choice can be built again for previews.
 */
import { filledGrid, type Grid, largestGridSide } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import type { StaggerLayout } from '../stagger-layout'
import type { StitchStyle } from '../stitch-style'
import {
  alternateRowTemplate,
  buildKiteTemplate,
  leafEarringTemplate,
  loomVTemplate,
  russianLeafEarringTemplate,
} from '../templates/earring-templates'
import { applyGridTemplate, type GridTemplate } from '../templates/grid-template'
import {
  brickDropLayout,
  fringeLayout,
  leafEarringLayout,
  peyoteDropLayout,
  russianLeafLayout,
  star5PinLayout,
  star6PinLayout,
  symmetricalStarLayout,
  triangleLayout,
  warpedSquareLayout,
} from '../templates/layout-builders'
import { type GridSize, triangleDimensions, warpedSquareDimensions } from '../templates/shaped-grids'
import { pinStarTemplate, warpedSquareStarTemplate } from '../templates/star-templates'
import type { NewDesignChoice } from './new-design-choice'
import { effectiveDropCount, snapToGroups } from './new-design-numbers'

/** What a new design starts with: empty cells, or white beads in the shape of the piece. */
export interface NewPiece {
  readonly style: StitchStyle
  /** Null lets the stitch style decide. */
  readonly layout: StaggerLayout | null
  readonly grid: Grid
  /** Of triangles, warped squares and stars. */
  readonly sideRows: number | null
}

export function newPiece(choice: NewDesignChoice): NewPiece {
  const { template, rows, columns, paramA, paramB } = choice
  const { stitchStyle: style, layout } = template
  const empty = (size: GridSize) => filledGrid(size.rows, size.columns)
  // Leaving out the second argument keeps the template's own layout, as the herringbone, loom V
  // and rope cases do. The shape is applied to a grid without rows, so no earlier beads take part.
  const shaped = (shape: GridTemplate, shapedLayout = layout): NewPiece => {
    return { style, layout: shapedLayout, grid: applyGridTemplate([], shape), sideRows: null }
  }
  switch (template.id) {
    case 'triangle_earring': {
      const sideRows = clamp(paramA, 3, 35)
      return { style, layout: triangleLayout, grid: empty(triangleDimensions(sideRows)), sideRows }
    }
    case 'warped_square': {
      const sideRows = clamp(paramA, 3, 35)
      return { style, layout: warpedSquareLayout, grid: empty(warpedSquareDimensions(sideRows)), sideRows }
    }
    case 'warped_square_star': {
      // A star counts the corner bead as a row.
      const sideRows = clamp(paramA - 1, 3, 35)
      // The side rows must come after the spread, which would otherwise put back the null from
      // `shaped`. With paramA at 7 the star has 6 side rows; 3 and 4 both give 3.
      return { ...shaped(...starShape(choice.starMode, sideRows)), sideRows }
    }
    case 'leaf_earring':
      return shaped(leafEarringTemplate(clamp(paramA, 2, 8), clamp(paramB, 15, 40)), leafEarringLayout)
    case 'russian_leaf_earring':
      return shaped(
        russianLeafEarringTemplate(clamp(paramA, 11, 30), clamp(paramB, 6, 20)),
        russianLeafLayout,
      )
    case 'herringbone':
      return shaped(buildKiteTemplate(rows, columns))
    case 'loom_v':
      // Odd row counts go up to the next even one: 9 becomes 10, while 40 stays.
      return shaped(loomVTemplate(rows + (rows % 2), columns))
    case 'crochet_rope':
      return shaped(alternateRowTemplate(rows, columns))
    case 'fringe_earring':
      return fringePiece(choice)
    default:
      return flatPiece(choice)
  }
}

function starShape(mode: NewDesignChoice['starMode'], sideRows: number): [GridTemplate, StaggerLayout] {
  if (mode === 'star5Pin') return [pinStarTemplate(sideRows, 5), star5PinLayout]
  if (mode === 'star6Pin') return [pinStarTemplate(sideRows, 6), star6PinLayout]
  // Both remaining modes, 'normal' and 'symmetricalStar', end here.
  return [warpedSquareStarTemplate(sideRows), symmetricalStarLayout]
}

function fringePiece({ template, rows, columns, paramA, dropCount }: NewDesignChoice): NewPiece {
  const drops = effectiveDropCount(template.id, dropCount)
  const fringe = clamp(paramA, 1, 100)
  // The fringe is clamped first because the brick part may only use the lines it leaves within the
  // largest grid side. `rows` counts groups: 4 groups of 3 drops make 12 brick rows, and the
  // layout needs that snapped number too.
  const brickRows = snapToGroups(drops, rows, largestGridSide - fringe, 1)
  return {
    style: template.stitchStyle,
    layout: fringeLayout(drops, brickRows),
    grid: filledGrid(brickRows + fringe, columns),
    sideRows: null,
  }
}

function flatPiece({ template, rows, columns, dropCount }: NewDesignChoice): NewPiece {
  const { stitchStyle: style, minRows, maxRows, minColumns, maxColumns } = template
  const drops = effectiveDropCount(template.id, dropCount)
  // Brick groups its rows and other stitches group their columns, so 7 groups at two drops ask for
  // 14 rows in brick but 14 columns in peyote.
  const [rowDrops, columnDrops] = style === 'brick' ? [drops, 1] : [1, drops]
  const dropLayout = style === 'brick' ? brickDropLayout : peyoteDropLayout
  // The template's bounds count lines, not groups. With 3 drops, a maximum of 100 allows 33 groups
  // or 99 lines, and a minimum of 10 needs 4 groups or 12 lines. A single drop keeps the
  // template's layout.
  return {
    style,
    layout: drops > 1 ? dropLayout(drops) : template.layout,
    grid: filledGrid(
      snapToGroups(rowDrops, rows, maxRows, minRows),
      snapToGroups(columnDrops, columns, maxColumns, minColumns),
    ),
    sideRows: null,
  }
}
