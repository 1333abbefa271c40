import { gridHashOf } from '../../basics/grid'
import { perObject } from '../../basics/per-object'
import { isRecord, readFlag, readInt, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { gridAsColors } from '../../model/compact-pattern'
import { type DesignDocument, savedAtOf } from '../../model/design-document'
import { gridProvider } from './grid-store'
import { appliedStitch } from './layout-edit-store'
import { preTransformGrid } from './tutorial-mode'

/** A stored form of a design. */
interface StoredCopy {
  readonly savedAt: number
  /** The same for the same beads: a design that is filed in another folder is saved later, and yet no other one. */
  readonly beads: string
}

export const storedCopy = perObject(
  (design: DesignDocument): StoredCopy => ({
    savedAt: savedAtOf(design.data),
    beads: `${gridHashOf(gridAsColors(design))} ${design.stitchStyle} ${design.data.staggerLayoutJson ?? ''}`,
  }),
)

/** What the user works on. */
function presentForm() {
  const { grid, beadSize } = gridProvider.getState()
  const { style, layout } = appliedStitch()
  return { grid: preTransformGrid.getState() ?? grid, beadSize, style, layout }
}

interface Opened {
  readonly copy: () => StoredCopy | null
  readonly form: ReturnType<typeof presentForm>
  /** Since an earlier visit. */
  readonly wasChanged: boolean
}

let opened: Opened | null = null

/** The open design is now as it is stored. */
export function noteStoredCopy(design: DesignDocument | null): void {
  opened = design?.id ? { copy: () => storedCopy(design), form: presentForm(), wasChanged: false } : null
}

/** Which stored copy the open design came from. */
export const openedCopy = (): StoredCopy | null => opened?.copy() ?? null

/** Whether the open design is another one by now than the copy that it came from. */
export function isChangedSinceOpened(): boolean {
  if (!opened || opened.wasChanged) return true
  const { form } = opened
  return Object.entries(presentForm()).some(([name, value]) => form[name as keyof typeof form] !== value)
}

export function openedCopyRecord(): StoredRecord | null {
  const copy = openedCopy()
  return copy && { ...copy, isChanged: isChangedSinceOpened() }
}

/** A session of an older version does not tell: then the newest copy counts as the one that was opened. */
export function restoreOpenedCopy(stored: unknown): void {
  const beads = isRecord(stored) ? readRecordText(stored.beads) : null
  if (!isRecord(stored) || beads === null) return
  const copy = { savedAt: readInt(stored.savedAt, 0), beads }
  opened = { copy: () => copy, form: presentForm(), wasChanged: readFlag(stored.isChanged) }
}
