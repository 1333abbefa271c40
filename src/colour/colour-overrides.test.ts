/*
 * Tests the users' own bead colours against a local cloud and a fake IndexedDB, from recolouring
 * one bead to merging the changes of two devices. The cloud and the built-in colours are set up
 * once and shared by all tests. Before each test the user is signed out and the watchers are
 * started, which carry a changed colour on to the colour database and the palette; afterwards they
 * are stopped, so that they do not pile up.
 */
import { localIsoText } from '../basics/date-time'
import { saveCloudSyncSetting } from '../platform/cloud/sync-settings'
import 'fake-indexeddb/auto'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { signedInUser } from '../platform/cloud/session'
import { followOwner } from '../platform/storage/own-entries'
import { exactBeadColor, registerBuiltInBeadColours } from './colour-database'
import {
  colorOverridesProvider,
  readColorOverrides,
  recolouredBeads,
  removeColorOverride,
  setColorOverride,
  syncColorOverrides,
  watchColorOverrides,
} from './colour-overrides'
import { paletteProvider, setPaletteColours } from './palette/palette-state'

const gunmetal = { code: 'DB0001', name: 'Gunmetal', colour: 0xff31323a }
const lighter = { ...gunmetal, colour: 0xff123457 }

beforeAll(async () => {
  connectCloud(await openLocalCloud())
  await registerBuiltInBeadColours()
})

let stops: readonly (() => void)[] = []
beforeEach(async () => {
  await cloud().accounts.signOut()
  stops = [followOwner(), watchColorOverrides()]
})
afterEach(() => {
  for (const stop of stops) stop()
})

const signIn = async (name: string) => {
  // The random part gives each call a new account, since accounts outlive a test in the shared
  // cloud.
  const { account } = await cloud().accounts.register(`${name}${Math.random()}@example.com`, 'secret')
  return account.uid
}
const cloudCopy = async (uid: string) =>
  (await cloud().documents.get(`users/${uid}/settings/colorOverrides`)).data
const codes = () => [...colorOverridesProvider.getState().overrides.keys()]

test('a recoloured bead changes wherever it is, until it is reset', async () => {
  setPaletteColours([0, gunmetal.colour])
  await setColorOverride(lighter)
  expect(exactBeadColor(lighter.colour)?.code).toBe('DB0001')
  expect(paletteProvider.getState().colours).toEqual([0, lighter.colour])
  // The map leads from the previous colour to the new one, so that other modules can replace the
  // colours they hold.
  expect([...recolouredBeads.getState()]).toEqual([[gunmetal.colour, lighter.colour]])

  // This is the maker's own colour, so the call removes the override instead of storing one.
  await setColorOverride(gunmetal)
  expect(codes()).toEqual([])
  expect(paletteProvider.getState().colours).toEqual([0, gunmetal.colour])
})

test('records of all versions are read, except for invalid colours', () => {
  const entry = { color: 0xff123457, name: 'Gunmetal', code: 'DB0001' }
  // This is the older form, with the beads at the top level. The colour 'red' is not an integer
  // and is read as 0, which is empty, so DB0002 is skipped. The version is not a record and is
  // skipped too.
  const old = readColorOverrides({ DB0001: entry, DB0002: { ...entry, color: 'red' }, version: 1 })
  expect([...old.overrides.values()]).toEqual([lighter])
  // Neither the bead nor the record has a time, so the change counts as made long ago and loses to
  // any dated one.
  expect(old.changes.get('DB0001')?.getFullYear()).toBe(1970)
  expect(readColorOverrides({ overrides: { DB0001: entry } }).overrides.size).toBe(1)
})

test('each user of a device has their own colours, on every device', async () => {
  await setColorOverride(lighter)
  const ann = await signIn('ann')
  const addressOfAnn = signedInUser()!.email!
  // The colour was chosen while nobody was signed in, and the first user to sign in takes it over.
  expect(codes()).toEqual(['DB0001'])
  expect(await syncColorOverrides(ann)).toBe(true)
  const lastUpdated = expect.stringMatching(/Z$/) // The devices may be in different time zones.
  expect(await cloudCopy(ann)).toMatchObject({
    version: 1,
    overrides: { DB0001: { color: 0xff123457, lastUpdated } },
  })

  const ben = await signIn('ben')
  // Ben does not get Ann's colour, and the bead has its original colour again in the database.
  expect([codes(), exactBeadColor(gunmetal.colour)?.code]).toEqual([[], 'DB0001'])
  expect(await syncColorOverrides(ben)).toBe(true)
  // A sync without any changes succeeds and leaves no document behind.
  expect(await cloudCopy(ben)).toBeNull()
  await setColorOverride({ code: 'DB0002', name: 'Blue Iris', colour: 0xff765432 })
  expect(codes()).toEqual(['DB0002'])
  await cloud().accounts.signIn(addressOfAnn, 'secret')
  expect(codes()).toEqual(['DB0001'])
})

test('changes from two devices are merged, and the later reset of a bead wins', async () => {
  const ann = await signIn('ann')
  await setColorOverride(lighter)
  // Gives a time some seconds from now. The milliseconds of the clock are multiplied by 1000
  // because the text is made from microseconds.
  const time = (seconds: number) => localIsoText((Date.now() + seconds * 1000) * 1000)
  const iris = { code: 'DB0002', name: 'Blue Iris', color: 0xff765432 }
  // Entries without a colour are resets. DB0001 was reset a minute before now, so the local colour
  // wins. DB0002 exists only in the cloud and is added. The reset of DB0003 is dated a minute
  // ahead and beats the colour set below.
  const overrides = {
    DB0001: { code: 'DB0001', lastUpdated: time(-60) },
    DB0002: { ...iris, lastUpdated: time(0) },
    DB0003: { code: 'DB0003', lastUpdated: time(60) },
  }
  await cloud().documents.set(`users/${ann}/settings/colorOverrides`, { overrides })
  await setColorOverride({ code: 'DB0003', name: 'Green Iris', colour: 0xff345678 })
  await syncColorOverrides(ann)
  expect(codes()).toEqual(['DB0001', 'DB0002'])
  // The merged result is also written back, so the cloud gains the local colour of DB0001 and
  // keeps DB0002.
  expect(await cloudCopy(ann)).toMatchObject({
    overrides: { DB0001: { color: lighter.colour }, DB0002: iris },
  })
})

test('an edit is uploaded immediately when cloud sync is on', async () => {
  const ann = await signIn('ann')
  await setColorOverride(lighter)
  // Without cloud sync an edit stays on the device.
  expect(await cloudCopy(ann)).toBeNull()
  await saveCloudSyncSetting(true)
  await removeColorOverride('DB0001')
  // The check is repeated until a record arrives, so it does not depend on the upload being
  // finished when the edit is.
  await vi.waitFor(async () => expect(await cloudCopy(ann)).toMatchObject({ overrides: {} }))
})
