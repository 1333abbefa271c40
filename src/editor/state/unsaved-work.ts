import { opaqueWhite } from '../../basics/argb'
import { reuseEqualRows } from '../../basics/grid'
import { usedGridColours } from '../../colour/used-colours'
import { parseCustomInstructions } from '../../instructions/word-chart/custom-instructions'
import { gridAsColors } from '../../model/compact-pattern'
import type { DesignDocument } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { isChangedSinceOpened } from './opened-copy'
import { currentWork } from './working-state'
import type { WorkingState } from './working-state-record'

/**
 * Checks for a kind of work that is lost when another design is opened. `stored` is null for a design that was never
 * saved.
 */
type UnsavedCheck = (work: WorkingState, stored: DesignDocument | null) => boolean

const hasColours = ({ grid }: WorkingState) => usedGridColours(grid).some((colour) => colour !== opaqueWhite)

const isUnsavedPiece: UnsavedCheck = (work, stored) =>
  hasColours(work) && (stored === null || isChangedSinceOpened(work, stored))

/** Reading steps that are being recorded. */
const hasUnsavedRecording: UnsavedCheck = ({ recording, unsavedDesign, customInstructionsJson }, stored) => {
  const filled = recording.steps.filter(({ indices }) => indices.length > 0)
  const saved =
    parseCustomInstructions(customInstructionsJson) ??
    parseCustomInstructions((stored ?? unsavedDesign)?.customInstructionsJson)
  return filled.length > 0 && JSON.stringify(filled) !== JSON.stringify(saved?.steps ?? [])
}

/** Sessions of older versions also contain instructions that are already saved with the design. */
const hasUnsavedInstructions: UnsavedCheck = ({ customInstructionsJson }, stored) =>
  customInstructionsJson !== null && customInstructionsJson !== stored?.customInstructionsJson

const unsavedChecks = [isUnsavedPiece, hasUnsavedRecording, hasUnsavedInstructions]

/** Whether the open design contains work that is not stored anywhere. Ask this before another design replaces it. */
export function hasUnsavedWork(): boolean {
  const work = currentWork()
  return (
    work !== null && unsavedChecks.some((isUnsaved) => isUnsaved(work, storedDesign(work.designId ?? '')))
  )
}

/** Whether the open design has beads that are not saved yet. */
export function hasUnsavedBeads(): boolean {
  const work = currentWork()
  if (!work || !hasColours(work)) return false
  const design = storedDesign(work.designId ?? '')
  if (!design) return true
  const stored = gridAsColors(design)
  return reuseEqualRows(stored, work.grid) !== stored
}
