import type { Argb } from '../basics/argb'
import { isEmptyBeadColor } from '../basics/argb'
import { longAgo, nowAfter } from '../basics/date-time'
import { isRecord, readRecordText, readTime, type StoredRecord } from '../basics/record-readers'
import { createStore } from '../basics/store'
import { textPlace, UserRecord } from '../platform/cloud/user-record'
import { log } from '../platform/log'
import type { CatalogColor } from './bead-colour'
import { applyOwnColours, originalColour } from './colour-database'
import { recolourOrder } from './colour-order'
import { recolourPalette } from './palette/palette-state'

/** The colours that the user gave to beads, by code, because a screen rarely shows a bead's true colour. */
interface ColorOverrideState {
  readonly overrides: ReadonlyMap<string, CatalogColor>
  /** When each colour was last changed. Includes reset beads, so that other devices do not restore their colours. */
  readonly changes: ReadonlyMap<string, Date>
}

const noOverrides: ColorOverrideState = { overrides: new Map(), changes: new Map() }

const record = new UserRecord<ColorOverrideState>({
  name: '[ColorOverrides]',
  none: noOverrides,
  place: textPlace('color_overrides', 'color_overrides', readColorOverrides, (state, uid) => ({
    ...overridesRecord(state),
    lastUpdated: new Date(Math.max(...[longAgo, ...state.changes.values()].map(Number))).toISOString(),
    uid: uid ?? undefined,
  })),
  document: (uid) => `users/${uid}/settings/colorOverrides`,
  fromCloud: readColorOverrides,
  toCloud: overridesRecord,
  merge: mergeColorOverrides,
})

/** The overrides of the current user, already applied to the colour database. */
export const colorOverridesProvider = record.shown
export const syncColorOverrides = (uid: string) => record.sync(uid)

/**
 * Maps the previous colours of recoloured beads to the new ones. Other modules subscribe to it to update the colours
 * they hold.
 */
export const recolouredBeads = createStore<ReadonlyMap<Argb, Argb>>(new Map())

/**
 * Called at start-up. Applies the overrides of the signed-in user, also when another tab or device changes them.
 * Returns the function that stops it.
 */
export function watchColorOverrides(): () => void {
  const stops = [record.shown.subscribe(applyColorOverrides), record.follow()]
  return () => {
    for (const stop of stops) stop()
  }
}

function applyColorOverrides({ overrides }: ColorOverrideState): void {
  const recoloured = applyOwnColours(overrides)
  log(`[ColorOverrides] Applied ${overrides.size} overrides to global miyukiColors list + ColorDatabase`)
  if (recoloured.size === 0) return
  recolourPalette(recoloured)
  recolourOrder(recoloured)
  recolouredBeads.setState(recoloured, true)
}

/** For each bead, the latest change wins. */
function mergeColorOverrides(local: ColorOverrideState, remote: ColorOverrideState): ColorOverrideState {
  const overrides = new Map<string, CatalogColor>()
  const changes = new Map<string, Date>()
  for (const code of new Set([...local.changes.keys(), ...remote.changes.keys()])) {
    const [here, there] = [local, remote].map((state) => state.changes.get(code) ?? longAgo)
    const later = here > there || !remote.changes.has(code) ? local : remote
    const bead = later.overrides.get(code)
    if (bead) overrides.set(code, bead)
    changes.set(code, later.changes.get(code)!)
  }
  return { overrides, changes }
}

/** An entry without a colour marks a bead that was reset to the maker's colour. */
function overridesRecord({ overrides, changes }: ColorOverrideState): StoredRecord {
  const entries = [...changes].map(([code, time]) => {
    const bead = overrides.get(code)
    return [
      code,
      { ...(bead && { color: bead.colour, name: bead.name }), code, lastUpdated: time.toISOString() },
    ]
  })
  return { overrides: Object.fromEntries(entries), version: 1 }
}

/**
 * Parses a record of this device or of the cloud. Older records contain the beads at the top level, with one time for
 * all.
 */
export function readColorOverrides(record: unknown): ColorOverrideState {
  if (!isRecord(record)) return noOverrides
  const overrides = new Map<string, CatalogColor>()
  const changes = new Map<string, Date>()
  const time = readTime(record.lastUpdated, longAgo)
  for (const bead of Object.values(isRecord(record.overrides) ? record.overrides : record)) {
    const code = isRecord(bead) && readRecordText(bead.code)
    if (!code) continue
    const colour = Number.isInteger(bead.color) ? Number(bead.color) >>> 0 : 0
    const name = readRecordText(bead.name)
    const isReset = bead.color === undefined && bead.lastUpdated !== undefined
    if (name !== null && !isEmptyBeadColor(colour)) overrides.set(code, { colour, code, name })
    else if (!isReset) continue
    changes.set(code, readTime(bead.lastUpdated, time))
  }
  return { overrides, changes }
}

/** Gives a bead a colour of the user's choice. Choosing the maker's own colour resets the bead. */
export function setColorOverride(bead: CatalogColor): Promise<void> {
  if (bead.colour === originalColour(bead.code)) return removeColorOverride(bead.code)
  return edit([bead.code], (overrides) => overrides.set(bead.code, bead))
}

export const removeColorOverride = (code: string) => edit([code], (overrides) => overrides.delete(code))

export const resetColorOverrides = () =>
  edit([...record.read().overrides.keys()], (overrides) => overrides.clear())

const editListeners = new Set<() => void>()

/** Calls the listener when the user changes colours in this tab, not when changes arrive from elsewhere. */
export function onColorOverridesEdited(listener: () => void): () => void {
  editListeners.add(listener)
  return () => editListeners.delete(listener)
}

async function edit(
  codes: readonly string[],
  change: (overrides: Map<string, CatalogColor>) => unknown,
): Promise<void> {
  const stored = record.change((state) => {
    const [overrides, changes] = [new Map(state.overrides), new Map(state.changes)]
    change(overrides)
    for (const code of codes) {
      if (overrides.has(code) || state.overrides.has(code))
        changes.set(code, nowAfter(state.changes.get(code) ?? longAgo))
    }
    return { overrides, changes }
  })
  for (const listener of editListeners) listener()
  await stored
}
