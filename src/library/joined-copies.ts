import { gridHashOf } from '../basics/grid'
import { readInt, type StoredRecord } from '../basics/record-readers'
import { gridAsColors } from '../model/compact-pattern'
import { DesignDocument, savedAtOf } from '../model/design-document'

/*
 * Each copy of a design names the saves that it came from. So a device that went on with another one's work is told
 * from two that changed the same design at once.
 */

/** A device that was away during more saves than this takes its own last one for unknown, and keeps it apart. */
const savesRemembered = 100

const earlierSavesOf = ({ earlierSaves }: StoredRecord): readonly number[] =>
  Array.isArray(earlierSaves) ? earlierSaves : []

/** For the next copy of a design. */
export const savesUpTo = (copy: StoredRecord): readonly number[] =>
  [...earlierSavesOf(copy), savedAtOf(copy)].slice(-savesRemembered)

/** Earlier than the copy itself when it was only filed since. */
export const beadsSavedAtOf = (copy: StoredRecord) => readInt(copy.beadsSavedAt, null) ?? savedAtOf(copy)

/** What takes time to make, and differs when two devices made it. */
function workOf(copy: StoredRecord): string {
  const design = DesignDocument.fromMap(copy)
  const { staggerLayoutJson, customInstructionsJson } = copy
  return JSON.stringify([
    gridHashOf(gridAsColors(design)),
    design.stitchStyle,
    staggerLayoutJson,
    customInstructionsJson,
  ])
}

interface JoinedCopies {
  readonly joined: StoredRecord
  /** Work that has no place in the joined copy: a design of its own. */
  readonly apart: (StoredRecord & { readonly id: string }) | null
}

/**
 * Of two copies the later one counts; beads that it does not know are kept. `inCloud` tells which copy this device knows
 * to have been in the cloud: it was seen by whoever replaced it.
 */
export function joinCopies(
  later: StoredRecord,
  earlier: StoredRecord | null,
  inCloud: number | undefined,
): JoinedCopies {
  const isKnown =
    !earlier || savedAtOf(earlier) === inCloud || earlierSavesOf(later).includes(beadsSavedAtOf(earlier))
  if (isKnown || workOf(later) === workOf(earlier)) return { joined: later, apart: null }
  if (!earlierSavesOf(earlier).includes(beadsSavedAtOf(later))) {
    // Every device that finds these two gives it the same id: it is kept once.
    return { joined: later, apart: { ...earlier, id: `${earlier.id}_${beadsSavedAtOf(earlier)}` } }
  }
  const joined = {
    ...earlier,
    collectionId: later.collectionId ?? null,
    savedAt: savedAtOf(later) + 1,
    earlierSaves: [...new Set([...savesUpTo(later), ...savesUpTo(earlier)])]
      .sort((one, other) => one - other)
      .slice(-savesRemembered),
    beadsSavedAt: beadsSavedAtOf(earlier),
  }
  return { joined, apart: null }
}
