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

/** A stored form of a design. */
interface StoredCopy {
  readonly savedAt: number
  /** The same for the same beads: a design that is filed in another folder is saved later, and yet no other one. */
  readonly beads: string
}

export const storedCopy = perObject(
  (design: DesignDocument): StoredCopy => ({
    savedAt: savedAtOf(design.data),
    beads: formText({
      grid: gridAsColors(design),
      stitch: stitchOf(design.stitchStyle, designStaggerLayout(design)),
      beadSize: design.beadSizeOrDefault,
    }),
  }),
)

/** All that a stored design holds of a piece. */
type Form = Pick<WorkingState, 'grid' | 'stitch' | 'beadSize'>

const presentForm = (): Form => ({
  grid: preTransformGrid.getState() ?? openGrid(),
  stitch: appliedStitch(),
  beadSize: gridProvider.getState().beadSize,
})

/** The same text for the same piece. */
const formText = perObject(({ grid, stitch: { style, layout }, beadSize }: Form): string => {
  const size = `${columnCount(grid)}×${rowCount(grid)}`
  const rest = [layout && layoutToJson(layout), beadSize && storedBeadSize(beadSize)]
  return `${size} ${gridHashOf(grid)} ${style} ${JSON.stringify(rest)}`
})

interface Opened {
  readonly copy: () => StoredCopy
  /** What the editor showed of it. */
  readonly form: () => string
}

let opened: Opened | null = null

/** The open design is now as it is stored. */
export function noteStoredCopy(design: DesignDocument | null): void {
  const form = presentForm()
  opened = design?.id ? { copy: () => storedCopy(design), form: () => formText(form) } : null
}

/** Which stored copy the open design came from. */
export const openedCopy = (): StoredCopy | null => opened?.copy() ?? null

type OpenedWork = Pick<WorkingState, 'openedCopy'> & Form

/**
 * Whether a design is another one by now than the copy that it came from. Sessions of older versions don't tell what that
 * copy looked like: then the beads are compared with the stored ones.
 */
export function isChangedSinceOpened(work: OpenedWork, stored: DesignDocument): boolean {
  const form = isRecord(work.openedCopy) ? work.openedCopy.form : undefined
  if (form !== undefined) return form !== formText(work)
  return gridHashOf(gridAsColors(stored)) !== gridHashOf(work.grid)
}

export const openedCopyRecord = (): StoredRecord | null => opened && { ...opened.copy(), form: opened.form() }

/** Of a session, whose design has just been opened. Beads that were given another colour meanwhile are no change of it. */
export function restoreOpenedCopy(work: OpenedWork, stored: DesignDocument): void {
  if (!opened) return
  const known = isRecord(work.openedCopy) ? work.openedCopy : {}
  const beads = readRecordText(known.beads)
  const copy = beads === null ? storedCopy(stored) : { savedAt: readInt(known.savedAt, 0), beads }
  const form = readRecordText(known.form) ?? ''
  opened = { copy: () => copy, form: isChangedSinceOpened(work, stored) ? () => form : opened.form }
}
