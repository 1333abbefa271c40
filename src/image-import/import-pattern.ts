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

/** The stitches in which a photograph can be converted to a pattern, with the names that users see. */
export const photoStyles = { loom: 'Loom', peyote: 'Peyote', brick: 'Brick' } as const

export type PhotoStyle = keyof typeof photoStyles

type StitchAndLayout = Pick<Piece, 'style' | 'layout'>

/** Only rectangular pieces can be made from a photograph. */
export function supportsPhotos(stitch: StitchAndLayout): boolean {
  return stitch.style in photoStyles && layoutOf(stitch).variant === 'standard'
}

/** What happens to the pattern that is made from a photograph. */
export interface PatternGoal {
  /** The piece to start from. Where the photograph is transparent, its beads are kept. */
  readonly piece: Piece
  /** Resolves to false when the user wants to keep the current work. */
  readonly apply: (pattern: Piece) => Promise<boolean>
}

/** Replaces the open grid, its size and its stitch with those of the pattern, as one undo step. */
export const intoOpenDesign = (): PatternGoal => ({
  piece: openPiece(),
  async apply({ grid, style, layout }) {
    const open = currentStitch()
    showWholePieceSoon()
    const hasSameStitch = style === open.style && layout === open.layout
    runEdit('convert', () => grid, hasSameStitch ? undefined : { stitch: stitchOf(style, layout) })
    showNewBeads()
    return true
  },
})

/** Starts a new design with the pattern. Uses the last stitch if possible, otherwise peyote. */
export const intoNewDesign = (
  last: StitchAndLayout,
  confirmNewGrid: () => Promise<boolean>,
): PatternGoal => ({
  piece: pieceOf(filledGrid(10, 10), {
    ...(supportsPhotos(last) ? { style: last.style, layout: last.layout } : { style: 'peyote' }),
    beadSize: designBeadSizeFromEntry(defaultBeadSizeEntry()),
  }),
  async apply(pattern) {
    if (hasUnsavedWork() && !(await confirmNewGrid())) return false
    await beginNewDesign(pattern)
    showNewBeads()
    return true
  },
})

/**
 * Adds the new colours to the palette, and shows the beads opaque again if they were faded to reveal the photograph.
 */
export function showNewBeads(): void {
  syncPaletteWithGrid(openGrid())
  endPeek()
}

/** The grid after the import, in the size of the pattern. */
export function withPattern(grid: Grid, pattern: Grid): Grid {
  return withColoursOf(resizedGrid(grid, rowCount(pattern), columnCount(pattern)), pattern)
}

/** Cells without a colour in the pattern keep theirs. If locked, empty cells stay empty. */
export function withColoursOf(grid: Grid, pattern: Grid, isLocked = false): Grid {
  return mapCells(grid, (colour, row, column) => {
    const isKept = isLocked && isEmptyBeadColor(colour)
    return isKept ? colour : pattern[row]?.[column] || colour
  })
}
