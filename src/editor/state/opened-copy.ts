import { columnCount, gridHashOf, rowCount } from '../../basics/grid'
import { perObject } from '../../basics/per-object'
import { isRecord, readInt, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { gridAsColors } from '../../model/compact-pattern'
import { type DesignDocument, designStaggerLayout, savedAtOf } from '../../model/design-document'
import { storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import { layoutToJson } from '../../stitch/stagger-layout'
import { gridProvider, openGrid } from './grid-store'
import { appliedStitch } from './layout-edit-store'
import { stitchOf } from './stitch-state'
import { preTransformGrid } from './tutorial-mode'
import type { WorkingState } from './working-state-record'

/** A stored version of a design. */
interface StoredCopy {
  readonly savedAt: number
  /** Equal for equal beads: moving a design to another folder creates a later version with the same content. */
  readonly beads: string
}

export const storedCopy = perObject(
  (design: DesignDocument): StoredCopy => ({
    savedAt: savedAtOf(design.data),
    beads: contentText({
      grid: gridAsColors(design),
      stitch: stitchOf(design.stitchStyle, designStaggerLayout(design)),
      beadSize: design.beadSizeOrDefault,
    }),
  }),
)

/** The parts of a piece that a stored design contains. */
type PieceContent = Pick<WorkingState, 'grid' | 'stitch' | 'beadSize'>

const currentContent = (): PieceContent => ({
  grid: preTransformGrid.getState() ?? openGrid(),
  stitch: appliedStitch(),
  beadSize: gridProvider.getState().beadSize,
})

/** A text that is equal for equal pieces. */
const contentText = perObject(({ grid, stitch: { style, layout }, beadSize }: PieceContent): string => {
  const size = `${columnCount(grid)}×${rowCount(grid)}`
  const rest = [layout && layoutToJson(layout), beadSize && storedBeadSize(beadSize)]
  return `${size} ${gridHashOf(grid)} ${style} ${JSON.stringify(rest)}`
})

interface Opened {
  readonly copy: () => StoredCopy
  /** The content as the editor showed it. */
  readonly form: () => string
}

let opened: Opened | null = null

/** Records that the open design is now identical to this stored version. */
export function noteStoredCopy(design: DesignDocument | null): void {
  const content = currentContent()
  opened = design?.id ? { copy: () => storedCopy(design), form: () => contentText(content) } : null
}

/** The stored version that the open design is based on. */
export const openedCopy = (): StoredCopy | null => opened?.copy() ?? null

type OpenedWork = Pick<WorkingState, 'openedCopy'> & PieceContent

/**
 * Whether a design has changed since it was opened. Sessions of older versions do not contain the original content;
 * their beads are compared with the stored design.
 */
export function isChangedSinceOpened(work: OpenedWork, stored: DesignDocument): boolean {
  const form = isRecord(work.openedCopy) ? work.openedCopy.form : undefined
  if (form !== undefined) return form !== contentText(work)
  return gridHashOf(gridAsColors(stored)) !== gridHashOf(work.grid)
}

export const openedCopyRecord = (): StoredRecord | null => opened && { ...opened.copy(), form: opened.form() }

/**
 * Restores the record from a session whose design has just been opened. Bead colours that the user has redefined since
 * do not count as an edit.
 */
export function restoreOpenedCopy(work: OpenedWork, stored: DesignDocument): void {
  if (!opened) return
  const record = isRecord(work.openedCopy) ? work.openedCopy : {}
  const beads = readRecordText(record.beads)
  const copy = beads === null ? storedCopy(stored) : { savedAt: readInt(record.savedAt, 0), beads }
  const form = readRecordText(record.form) ?? ''
  opened = { copy: () => copy, form: isChangedSinceOpened(work, stored) ? () => form : opened.form }
}
