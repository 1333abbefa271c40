import { isEmptyBeadColor } from '../basics/argb'
import { columnCount, filledGrid, type Grid, mapCells, rowCount } from '../basics/grid'
import { syncPaletteWithGrid } from '../colour/palette/palette-state'
import { resizedGrid } from '../editor/operations/resize-grid'
import { beginNewDesign } from '../editor/state/create-design'
import { runEdit } from '../editor/state/edit-pipeline'
import { openGrid } from '../editor/state/grid-store'
import { openPiece } from '../editor/state/open-piece'
import { currentStitch, stitchOf } from '../editor/state/stitch-state'
import { endPeek } from '../editor/state/tracing-image'
import { hasUnsavedWork } from '../editor/state/unsaved-work'
import { showWholePieceSoon } from '../editor/view/opening-view'
import { defaultBeadSizeEntry } from '../stitch/bead-size/bead-size-catalogue'
import { designBeadSizeFromEntry } from '../stitch/bead-size/bead-sizes'
import { layoutOf, type Piece, pieceOf } from '../stitch/piece'

/** The stitches that a whole photograph can be sewn in. */
export const photoStyles = { loom: 'Loom', peyote: 'Peyote', brick: 'Brick' } as const

export type PhotoStyle = keyof typeof photoStyles

type Sewn = Pick<Piece, 'style' | 'layout'>

/** Photographs fill rectangles: other pieces cannot take one as a whole. */
export function canTakePhoto(sewn: Sewn): boolean {
  return sewn.style in photoStyles && layoutOf(sewn).variant === 'standard'
}

/** Where the pattern of a photograph goes. */
export interface PatternGoal {
  /** What the photograph is tried out on. Its beads stay where the photograph can be seen through. */
  readonly piece: Piece
  /** False when the user would rather keep what is there. */
  readonly take: (pattern: Piece) => Promise<boolean>
}

/** The pattern comes in place of the open grid, with its size and stitch, as one undo step. */
export const intoOpenDesign = (): PatternGoal => ({
  piece: openPiece(),
  async take({ grid, style, layout }) {
    const open = currentStitch()
    showWholePieceSoon()
    const isSewnAlike = style === open.style && layout === open.layout
    runEdit('convert', () => grid, isSewnAlike ? undefined : { stitch: stitchOf(style, layout) })
    showNewBeads()
    return true
  },
})

/** The pattern begins a design of its own, sewn like the last one if that can be. */
export const intoNewDesign = (last: Sewn, confirmNewGrid: () => Promise<boolean>): PatternGoal => ({
  piece: pieceOf(filledGrid(10, 10), {
    ...(canTakePhoto(last) ? { style: last.style, layout: last.layout } : { style: 'peyote' }),
    beadSize: designBeadSizeFromEntry(defaultBeadSizeEntry()),
  }),
  async take(pattern) {
    if (hasUnsavedWork() && !(await confirmNewGrid())) return false
    await beginNewDesign(pattern)
    showNewBeads()
    return true
  },
})

/** They are at hand, and not pale over the photograph that they were made of. */
export function showNewBeads(): void {
  syncPaletteWithGrid(openGrid())
  endPeek()
}

/** The piece after the import of a pattern, which may be larger or smaller. */
export function withPattern(grid: Grid, pattern: Grid): Grid {
  return withColoursOf(resizedGrid(grid, rowCount(pattern), columnCount(pattern)), pattern)
}

/** Cells without a colour in the pattern keep theirs. A locked shape gets no beads around it. */
export function withColoursOf(grid: Grid, pattern: Grid, isLocked = false): Grid {
  return mapCells(grid, (colour, row, column) => {
    const isKept = isLocked && isEmptyBeadColor(colour)
    return isKept ? colour : pattern[row]?.[column] || colour
  })
}
