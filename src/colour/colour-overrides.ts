import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { localIsoText, longAgo } from '../basics/date-time'
import { isRecord, readJson, readRecordText, readTime, type StoredRecord } from '../basics/record-readers'
import { createStore } from '../basics/store'
import { signedInUser, watchSignedInUser } from '../platform/cloud/session'
import { log } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import type { CatalogColor } from './bead-colour'
import { applyOwnColours, originalColour } from './colour-database'
import { recolourOrder } from './colour-order'
import { recolourPalette } from './palette/palette-state'

/** Beads rarely look on a screen as they do on the table: the colours that the user gave them. */
export interface ColorOverrideState {
  /** By the code of the bead. */
  readonly overrides: ReadonlyMap<string, CatalogColor>
  readonly lastUpdated: Date
}

const key = 'color_overrides'
const noOverrides: ColorOverrideState = { overrides: new Map(), lastUpdated: longAgo }

/** The overrides of the present user, already applied to the colour database. */
export const colorOverridesProvider = createStore<ColorOverrideState>(noOverrides)

/** From each colour that a bead has lost to the one that it has now. Whoever holds colours of beads follows it. */
export const recolouredBeads = createStore<ReadonlyMap<Argb, Argb>>(new Map())

/** From start-up on: follows the user, and what other tabs and devices change. */
export function watchColorOverrides(): () => void {
  const stops = [storeBox('color_overrides').watch(showColorOverrides), watchSignedInUser(showColorOverrides)]
  return () => {
    for (const stop of stops) stop()
  }
}

function showColorOverrides(): void {
  const state = storedColorOverrides(signedInUser()?.uid)
  const recoloured = applyOwnColours(state.overrides)
  colorOverridesProvider.setState(state)
  log(
    `[ColorOverrides] Applied ${state.overrides.size} overrides to global miyukiColors list + ColorDatabase`,
  )
  if (recoloured.size === 0) return
  recolourPalette(recoloured)
  recolourOrder(recoloured)
  recolouredBeads.setState(recoloured, true)
}

/** What this device keeps for a user. */
export function storedColorOverrides(uid: string | undefined): ColorOverrideState {
  return readColorOverrides(readJson(storeBox('color_overrides').get(placeOf(uid))))
}

/** The first user's record has the plain name, those of others lie beside it. One that names nobody is everybody's. */
function placeOf(uid: string | undefined): string {
  const first = readJson(storeBox('color_overrides').get(key))
  const isForeign = isRecord(first) && first.uid && first.uid !== uid
  return isForeign ? `${key}:${uid}` : key
}

export function storeColorOverrides(state: ColorOverrideState, uid: string | undefined): Promise<void> {
  const record = {
    overrides: overridesRecord(state),
    lastUpdated: localIsoText(state.lastUpdated.getTime() * 1000),
    version: 1,
    uid,
  }
  return storeBox('color_overrides').put(placeOf(uid), JSON.stringify(record))
}

/** Once in a user's cloud, the overrides that nobody owned are this user's alone. */
export async function claimColorOverrides(uid: string): Promise<void> {
  const record = readJson(storeBox('color_overrides').get(key))
  if (isRecord(record) && !record.uid) {
    await storeBox('color_overrides').put(key, JSON.stringify({ ...record, uid }))
  }
}

export function overridesRecord({ overrides }: ColorOverrideState): StoredRecord {
  return Object.fromEntries(
    [...overrides].map(([code, { colour, name }]) => [code, { color: colour, name, code }]),
  )
}

/** Reads a record of this device or of the cloud. In older ones the beads stand beside the time. */
export function readColorOverrides(record: unknown): ColorOverrideState {
  if (!isRecord(record)) return noOverrides
  const overrides = new Map<string, CatalogColor>()
  for (const [key, bead] of Object.entries(isRecord(record.overrides) ? record.overrides : record)) {
    if (!isRecord(bead) || !Number.isInteger(bead.color)) continue
    const colour = Number(bead.color) >>> 0
    const code = readRecordText(bead.code)
    const name = readRecordText(bead.name)
    if (code !== null && name !== null && !isEmptyBeadColor(colour))
      overrides.set(key, { colour, code, name })
  }
  return { overrides, lastUpdated: readTime(record.lastUpdated, longAgo) }
}

/** Gives a bead the user's colour; the maker's own colour is as good as a reset. */
export function setColorOverride(bead: CatalogColor): Promise<void> {
  if (bead.colour === originalColour(bead.code)) return removeColorOverride(bead.code)
  const { overrides } = colorOverridesProvider.getState()
  return editColorOverrides(new Map(overrides).set(bead.code, bead))
}

export function removeColorOverride(code: string): Promise<void> {
  const overrides = new Map(colorOverridesProvider.getState().overrides)
  return overrides.delete(code) ? editColorOverrides(overrides) : Promise.resolve()
}

export function resetColorOverrides(): Promise<void> {
  return editColorOverrides(new Map())
}

const editListeners = new Set<() => void>()

/** Hears of what the user changes here, not of what comes from elsewhere. */
export function onColorOverridesEdited(listener: () => void): () => void {
  editListeners.add(listener)
  return () => editListeners.delete(listener)
}

async function editColorOverrides(overrides: ColorOverrideState['overrides']): Promise<void> {
  const stored = storeColorOverrides({ overrides, lastUpdated: new Date() }, signedInUser()?.uid)
  for (const listener of editListeners) listener()
  await stored
}
