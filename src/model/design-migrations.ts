import { isRecord, type StoredRecord } from '../basics/record-readers'
import { log, logError } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import { preference, setPreference } from '../platform/storage/preferences'
import { attachCompactPattern, hasCompactPattern, withoutCompactPattern } from './compact-pattern'
import { DesignDocument } from './design-document'
import { gridFromTexts, olderGridTexts } from './grid-texts'

/*
 * Designs of older versions are converted at start-up. A design that fails is logged and left unchanged: every reader
 * still understands the older forms.
 */

const compactFormatDone = 'v1_pattern_migration_complete'

/**
 * Runs once per device. `showProgress` opens a notice that the user cannot close and returns the function that closes
 * it; it is not called on a device without designs.
 */
export async function runCompactFormatMigration(showProgress: () => () => void): Promise<void> {
  if (preference(compactFormatDone) === true) return
  const hideProgress = storedDesignIds().size > 0 ? showProgress() : undefined
  try {
    await migrateDesignsToCompactFormat()
    await setPreference(compactFormatDone, true)
  } finally {
    hideProgress?.()
  }
}

/** Adds the compact form to every stored design that lacks it. Returns their number. */
export async function migrateDesignsToCompactFormat(): Promise<number> {
  const count = await countChanged(
    storedDesignIds(),
    async (id) => {
      const box = storeBox(storeBox('designs').get(id) ? 'designs' : 'personal_designs')
      const record = box.get(id)
      if (!isRecord(record)) return false
      const design = DesignDocument.fromMap(record)
      if (hasCompactPattern(design)) return false
      const grid = gridFromTexts(olderGridTexts(record))
      await box.put(id, attachCompactPattern(design, grid).data)
      log(`Successfully migrated design ID: ${id} to V1 format.`)
      return true
    },
    (id) => `Failed to migrate design ID: ${id}. Error: `,
  )
  if (count > 0) log(`Local migration complete. Migrated ${count} designs.`)
  return count
}

/** Adds the bead that connects the sides to old triangles, the autosaved one included. Returns their number. */
export async function runTriangleMigration(): Promise<number> {
  let count = 0
  for (const box of [storeBox('designs'), storeBox('personal_designs')]) {
    count += await countChanged(
      box.keys(),
      async (key) => {
        const migrated = addTriangleConnectionBeads(box.get(key))
        if (!migrated) return false
        await box.put(key, migrated)
        log(`Migrated triangle design "${key}" — added connection bead column.`)
        return true
      },
      (key) => `Failed to migrate triangle design "${key}": `,
    )
  }
  const settings = storeBox('settings')
  count += await countChanged(
    ['current_work'],
    async (key) => {
      const text = settings.get(key)
      const migrated = typeof text === 'string' && addTriangleConnectionBeads(JSON.parse(text))
      if (!migrated) return false
      await settings.put(key, JSON.stringify(migrated))
      return true
    },
    () => 'Failed to migrate autosaved current work: ',
  )
  if (count > 0) log(`Triangle connection-bead migration complete. Migrated ${count} designs.`)
  return count
}

const storedDesignIds = () => new Set([...storeBox('designs').keys(), ...storeBox('personal_designs').keys()])

async function countChanged(
  keys: Iterable<string>,
  migrate: (key: string) => Promise<boolean>,
  failure: (key: string) => string,
): Promise<number> {
  let count = 0
  for (const key of keys) {
    try {
      if (await migrate(key)) count += 1
    } catch (error) {
      logError(failure(key), error)
    }
  }
  return count
}

const connectionBead = 'ff9c9a9b'

/** The number of beads per side before sides were connected, for 1 to 20 side rows: 1, 4, 13, 26, 43 ... */
const unconnectedSides = Array.from({ length: 20 }, (_, index) => {
  const sideRows = index + 1
  return sideRows === 1 ? 1 : 2 * sideRows ** 2 - sideRows - 2
})

/** The design or working session with its connection beads, or null when it needs none. */
function addTriangleConnectionBeads(record: unknown): StoredRecord | null {
  if (!isRecord(record) || record.stitchStyle !== 'triangle') return null
  const sides = olderGridTexts(record)
  if (sides.length !== 3 || !unconnectedSides.includes(sides[0].length)) return null
  const gridColors = sides.map((beads) => [...beads, connectionBead])
  const changes = { columns: gridColors[0].length, gridColors, gridColorsJson: undefined }
  return DesignDocument.fromMap(record).with({ ...withoutCompactPattern, ...changes }).data
}
