/*
 * Exercises the stock store with in-memory disks as devices and one local cloud that lasts for the
 * whole run. `switchTo` plays the part of picking up another device: it stops the watching, opens
 * that device's boxes and starts again. Each test begins on an empty disk, but accounts and cloud
 * documents outlive a test. Tests that depend on the cloud's content therefore register a new user
 * or delete the document first.
 */
import 'fake-indexeddb/auto'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { sourceColours } from '../colour/colour-sources'
import { ConnectionLost } from '../platform/cloud/cloud-error'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { signedInUser } from '../platform/cloud/session'
import { saveCloudSyncSetting } from '../platform/cloud/sync-settings'
import { openLocalBoxes, storeBox } from '../platform/storage/boxes'
import { memoryDisk } from '../platform/storage/entry-disk'
import { newLot } from './inventory-item'
import {
  addGrams,
  addItem,
  addLot,
  inventoryProvider,
  removeItem,
  setBeadCount,
  syncWithCloud,
  takeBeads,
  watchInventory,
} from './inventory-store'

const bead = {
  code: null,
  brand: 'Czech',
  colorValue: 0xff123456,
  size: '11/0',
  totalBeadCount: 1000,
}

beforeAll(async () => {
  connectCloud(await openLocalCloud())
  await signUp()
})
beforeEach(async () => {
  // Only `Date` is faked, so promises and real timers still run. The clock does not move on by
  // itself, which keeps edit times under the control of the tests.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 0, 1) })
  await switchTo(memoryDisk())
})
afterEach(() => {
  // While the stock is watched, the first call returns the running stop function and the second
  // pair of brackets calls it. Otherwise this starts the watching and ends it at once.
  watchInventory()()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

async function switchTo(disk: ReturnType<typeof memoryDisk>) {
  // The watching ends before the boxes are exchanged and begins anew on the other disk, so that
  // the shown stock is that of the new device.
  watchInventory()()
  await openLocalBoxes(disk)
  watchInventory()
}
/**
 * The random part keeps addresses apart, because all tests register with the same cloud. The tests
 * rely on registration also signing the new user in.
 */
const signUp = async () =>
  (await cloud().accounts.register(`ann${Math.random()}@example.com`, 'needle')).account.uid

const itemNamed = (name: string) =>
  [...inventoryProvider.getState().items.values()].find((item) => item.name === name)
/**
 * No bead has the id `gone`, so an edit of a deleted bead ends in the store's "Item not found" and
 * returns false.
 */
const idOf = (name: string) => itemNamed(name)?.id ?? 'gone'
const counts = () =>
  Object.fromEntries(
    [...inventoryProvider.getState().items.values()].map((item) => [item.name, item.totalBeadCount]),
  )

test('quick taps all count, a use never exceeds the stock, and an addition is remembered', async () => {
  await addItem({ ...bead, name: 'Ruby', totalBeadCount: 150 })
  // Both calls start before either is stored. At 200 beads per gram, 150 + 200 + 200 gives 550; an
  // edit based on an outdated count would end at 350.
  await Promise.all([addGrams(idOf('Ruby'), 1), addGrams(idOf('Ruby'), 1)])
  expect(counts()).toEqual({ Ruby: 550 })
  // 551 is more than 550 and changes nothing; 500 leaves 50. The gram removed next would lead to
  // -150 and stops at 0.
  expect([await takeBeads(idOf('Ruby'), 551), await takeBeads(idOf('Ruby'), 500)]).toEqual([false, true])
  await addGrams(idOf('Ruby'), -1)
  expect(counts()).toEqual({ Ruby: 0 })
  await addLot(idOf('Ruby'), newLot('5g', 2.5, 500))
  expect(itemNamed('Ruby')).toMatchObject({ totalBeadCount: 500, lots: [{ containerType: '5g' }] })
  expect(await addGrams('gone', 1)).toBe(false)
})

test('people who share a device have a stock each', async () => {
  await storeBox('settings').put('first_user', signedInUser()!.uid)
  await addItem({ ...bead, name: 'Ruby' })
  const uid = await signUp()
  expect(counts()).toEqual({})
  await addItem({ ...bead, name: 'Sand' })
  await addItem({ ...bead, name: 'Moss' })
  await removeItem(idOf('Moss'))
  expect(counts()).toEqual({ Sand: 1000 })
  const theirs = storeBox('bead_inventory')
    .keys()
    .filter((key) => key.endsWith(`:${uid}`))
  // The second user has two entries, Sand and the list of deleted ids with Moss in it. The third
  // entry is the first user's Ruby.
  expect([theirs.length, storeBox('bead_inventory').size]).toEqual([2, 3])
})

test("beads of one's own can be used in designs", async () => {
  await addItem({ ...bead, name: 'Ruby' })
  expect(sourceColours('inventory')).toMatchObject([{ name: 'Ruby', colour: 0xff123456 }])
})

const actions = {
  'phone uses beads': ['phone', () => addGrams(idOf('Ruby'), -1)],
  'tablet counts them': ['tablet', () => setBeadCount(idOf('Ruby'), 70)],
  'phone deletes others': ['phone', () => removeItem(idOf('Sand'))],
  'tablet buys more of them': [
    'tablet',
    () => Promise.all([addGrams(idOf('Sand'), 1), addItem({ ...bead, name: 'Moss' })]),
  ],
} as const
type Action = keyof typeof actions

/**
 * Puts each name first in turn, followed by every order of the others. The empty list must give
 * one empty order, or the recursion would end with no orders at all. Four actions make 24 orders.
 */
const ordersOf = (names: readonly Action[]): Action[][] =>
  names.length === 0
    ? [[]]
    : names.flatMap((name) =>
        ordersOf(names.filter((other) => other !== name)).map((rest) => [name, ...rest]),
      )

/**
 * Runs each order twice: without a connection until all actions are done, and with a sync after
 * steps 0 and 2. That makes 48 cases.
 */
const cases = ordersOf(Object.keys(actions) as Action[]).flatMap((order) => [
  { order, connected: 'in the end', isOnline: () => false },
  { order, connected: 'now and then', isOnline: (step: number) => step % 2 === 0 },
])

/** Two devices use, delete and buy the same beads. No change is lost, and no deleted bead comes back. */
test.each(cases)(
  '$order.0, $order.1, $order.2, $order.3; connected $connected',
  async ({ order, isOnline }) => {
    const { uid } = signedInUser()!
    // All cases share one user, so the beads and deleted ids of the previous case would be merged
    // into this one.
    await cloud().documents.delete(`users/${uid}/settings/beadInventory`)
    const devices = { phone: memoryDisk(), tablet: memoryDisk() }
    await switchTo(devices.phone)
    await addItem({ ...bead, name: 'Ruby' })
    await addItem({ ...bead, name: 'Sand' })
    await syncWithCloud(uid)
    // The tablet starts empty and gets both beads from the cloud, so the two devices begin with
    // the same ids.
    await switchTo(devices.tablet)
    await syncWithCloud(uid)

    for (const [step, name] of order.entries()) {
      // Gives every step a later time than the one before, so that the later copy of a bead is
      // also the one edited last.
      vi.setSystemTime(Date.now() + 1000)
      const [device, act] = actions[name]
      await switchTo(devices[device])
      await act()
      if (isOnline(step)) await syncWithCloud(uid)
    }
    const seen = []
    // The phone comes twice: its first visit sends its changes, the tablet merges them with its
    // own, and the second visit fetches the result.
    for (const device of ['phone', 'tablet', 'phone'] as const) {
      await switchTo(devices[device])
      expect(await syncWithCloud(uid)).toBe(true)
      seen.push(counts())
    }
    // A count replaces the number, so it gives 70 when it comes last. A use that comes last gives
    // 0 if the phone already knew of the 70 (70 - 200, stopped at zero), or 800 if it still had
    // 1000.
    const usedLast = order.indexOf('phone uses beads') > order.indexOf('tablet counts them')
    expect(seen[1]).toEqual(seen[2])
    expect(Object.keys(seen[2]).sort()).toEqual(['Moss', 'Ruby'])
    expect(usedLast ? [0, 800] : [70]).toContain(seen[2].Ruby)
  },
)

test('a change is sent by itself, and one that finds no connection goes with the next', async () => {
  const uid = await signUp()
  // With this setting on, the store sends changes without a call of `syncWithCloud`.
  await saveCloudSyncSetting(true)
  const sent = async () =>
    Object.keys((await cloud().documents.get(`users/${uid}/settings/beadInventory`)).data?.items ?? {})
  vi.spyOn(console, 'warn').mockReturnValue()
  const offline = vi.spyOn(cloud().documents, 'transaction').mockRejectedValue(new ConnectionLost())
  await addItem({ ...bead, name: 'Ruby' })
  // Waits for the failed attempt before the connection returns; otherwise Ruby could be sent by
  // itself and the test would prove nothing.
  await vi.waitFor(() => expect(offline).toHaveBeenCalled())
  offline.mockRestore()
  await addItem({ ...bead, name: 'Sand' })
  await vi.waitFor(async () => expect(await sent()).toHaveLength(2))
})

test('what nobody changed is not written again, and deletions alone begin no document', async () => {
  const uid = await signUp()
  await addItem({ ...bead, name: 'Ruby' })
  // Leaves no beads but one deleted id. `isKnownStock` takes two stocks without beads as equal, so
  // nothing is sent, while the id stays on the device.
  await removeItem(idOf('Ruby'))
  expect(await syncWithCloud(uid)).toBe(true)
  expect((await cloud().documents.get(`users/${uid}/settings/beadInventory`)).data).toBeNull()
  expect(storeBox('bead_inventory').get('_deleted_item_ids')).toHaveLength(1)

  await addItem({ ...bead, name: 'Sand' })
  await syncWithCloud(uid)
  // The spy comes after the first sync, so that it sees just the second one, which has nothing new
  // to store.
  const write = vi.spyOn(storeBox('bead_inventory'), 'change')
  const { data } = await cloud().documents.get(`users/${uid}/settings/beadInventory`)
  expect(await syncWithCloud(uid)).toBe(true)
  expect(write).not.toHaveBeenCalled()
  expect((await cloud().documents.get(`users/${uid}/settings/beadInventory`)).data).toEqual(data)
})

test('beads of older versions are read', async () => {
  const old = { id: '1', miyukiCode: 'DB0010', quantity: 12.7 }
  // The entry with an empty id and the one that is no object are skipped. The remaining one gets
  // its missing brand and size filled in, and 12.7 is cut to 12.
  await storeBox('bead_inventory').change({ put: { 1: old, 2: { ...old, id: '' }, 3: 'no bead' } })
  expect([...inventoryProvider.getState().items.values()]).toEqual([
    expect.objectContaining({ code: 'DB0010', totalBeadCount: 12, brand: 'Custom', size: '11/0' }),
  ])
})

test('a stock that cannot be read is left alone, here and in the cloud', async () => {
  const uid = await signUp()
  vi.spyOn(console, 'warn').mockReturnValue()
  await addItem({ ...bead, name: 'Ruby' })
  await syncWithCloud(uid)
  // One unreadable count blocks the whole stock: adding and syncing both return false, and the box
  // keeps its two entries, Ruby and `x`.
  await storeBox('bead_inventory').put('x', { id: 'x', totalBeadCount: 'many' })
  expect(inventoryProvider.getState().problem).toBeInstanceOf(TypeError)
  expect([await addItem({ ...bead, name: 'Sand' }), await syncWithCloud(uid)]).toEqual([false, false])
  expect(storeBox('bead_inventory').size).toBe(2)
})
