import { gridHashOf } from '../basics/grid'
import { readInt, type StoredRecord } from '../basics/record-readers'
import { gridAsColors } from '../model/compact-pattern'
import { DesignDocument, savedAtOf } from '../model/design-document'

/*
 * Each copy of a design lists the earlier saves that it is based on. This distinguishes a device that continued another
 * one's work from two devices that changed the same design independently.
 */

/**
 * A device that was offline during more saves than this no longer finds its own last one in the list, and keeps it as a
 * separate design.
 */
const savesRemembered = 100

const earlierSavesOf = ({ earlierSaves }: StoredRecord): readonly number[] =>
  Array.isArray(earlierSaves) ? earlierSaves : []

/** The list of earlier saves for the next copy of this design. */
export const savesUpTo = (copy: StoredRecord): readonly number[] =>
  [...earlierSavesOf(copy), savedAtOf(copy)].slice(-savesRemembered)

/** When the beads were saved. Earlier than `savedAt` if the design was only moved to a folder since. */
export const beadsSavedAtOf = (copy: StoredRecord) => readInt(copy.beadsSavedAt, null) ?? savedAtOf(copy)

/** Identifies the work in a copy. Equal when two copies have the same beads, stitch and instructions. */
function workKey(copy: StoredRecord): string {
  const design = DesignDocument.fromMap(copy)
  const { staggerLayoutJson, customInstructionsJson } = copy
  return JSON.stringify([
    gridHashOf(gridAsColors(design)),
    design.stitchStyle,
    staggerLayoutJson,
    customInstructionsJson,
  ])
}

interface MergedCopies {
  readonly merged: StoredRecord
  /** Work that the merged copy does not contain, to be kept as a separate design. */
  readonly conflict: (StoredRecord & { readonly id: string }) | null
}

/**
 * The later copy wins, and beads that it does not contain are kept. `inCloud` is the `savedAt` time of the copy that
 * this device knows to have been in the cloud: the device that replaced it had seen it.
 */
export function mergeCopies(
  later: StoredRecord,
  earlier: StoredRecord | null,
  inCloud: number | undefined,
): MergedCopies {
  const isKnown =
    !earlier || savedAtOf(earlier) === inCloud || earlierSavesOf(later).includes(beadsSavedAtOf(earlier))
  if (isKnown || workKey(later) === workKey(earlier)) return { merged: later, conflict: null }
  if (!earlierSavesOf(earlier).includes(beadsSavedAtOf(later))) {
    // Every device derives the same id for these two copies, so the separate design exists only once.
    return { merged: later, conflict: { ...earlier, id: `${earlier.id}_${beadsSavedAtOf(earlier)}` } }
  }
  const merged = {
    ...earlier,
    collectionId: later.collectionId ?? null,
    savedAt: savedAtOf(later) + 1,
    earlierSaves: [...new Set([...savesUpTo(later), ...savesUpTo(earlier)])]
      .sort((one, other) => one - other)
      .slice(-savesRemembered),
    beadsSavedAt: beadsSavedAtOf(earlier),
  }
  return { merged, conflict: null }
}
