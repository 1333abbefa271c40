import { isEmptyBeadColor } from '../basics/argb'
import { columnCount, type Grid, mapCells, rowCount } from '../basics/grid'
import { syncPaletteWithGrid } from '../colour/palette/palette-state'
import { resizedGrid } from '../editor/operations/resize-grid'
import { runEdit } from '../editor/state/edit-pipeline'
import { gridProvider, openGrid } from '../editor/state/grid-store'
import { currentStitch, effectiveStaggerLayout, stitchOf } from '../editor/state/stitch-state'
import { showWholePieceSoon } from '../editor/view/opening-view'
import { defaultDesignBeadSize } from '../stitch/bead_size/bead-sizes'
import { type Piece, pieceOf } from '../stitch/piece'

/** The stitches that a whole photograph can be sewn in. */
export const photoStyles = { loom: 'Loom', peyote: 'Peyote', brick: 'Brick' } as const

export type PhotoStyle = keyof typeof photoStyles

/** Photographs fill rectangles: other pieces cannot take one as a whole. */
export function canOpenDesignTakePhoto(): boolean {
  const { style } = currentStitch()
  return style in photoStyles && effectiveStaggerLayout().variant === 'standard'
}

/** What a photograph is made into a pattern on: a copy of the open design, or peyote where that cannot be. */
export function pieceForPhoto(): Piece {
  const { grid, beadSize } = gridProvider.getState()
  const { style, layout } = currentStitch()
  const stitch = canOpenDesignTakePhoto() ? { style, layout } : { style: 'peyote' as const, layout: null }
  return pieceOf(grid, { ...stitch, beadSize: beadSize ?? defaultDesignBeadSize })
}

/** Puts the pattern in the place of the open grid, with its size and stitch, as one undo step. */
export function importPattern({ grid: pattern, style, layout }: Piece): void {
  const open = currentStitch()
  showWholePieceSoon()
  const isSewnAlike = style === open.style && layout === open.layout
  runEdit(
    'convert',
    (grid) => withColoursOf(resizedGrid(grid, rowCount(pattern), columnCount(pattern)), pattern),
    isSewnAlike ? undefined : { stitch: stitchOf(style, layout) },
  )
  syncPaletteWithGrid(openGrid())
}

/** Cells without a colour in the pattern keep theirs. A locked shape gets no beads around it. */
export function withColoursOf(grid: Grid, pattern: Grid, isLocked = false): Grid {
  return mapCells(grid, (colour, row, column) => {
    const isKept = isLocked && isEmptyBeadColor(colour)
    return isKept ? colour : pattern[row]?.[column] || colour
  })
}
