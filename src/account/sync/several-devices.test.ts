/*
 * Runs several simulated devices against one shared local cloud and checks that designs, folders
 * and stock agree afterwards, even when requests fail. `newDevice` loads the modules afresh, puts
 * a `Connection` between them and the cloud, and wraps each operation so that it runs at the
 * device's own time and waits for background requests. A test cuts a device off by lowering
 * `requestsLeft`, lets it work, restores the connection and syncs. The clock, the counters, the
 * locks and the pending time-outs are shared by all devices of a test. The last test does the same
 * with random steps drawn from a seed.
 */
import 'fake-indexeddb/auto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { CloudDocument, CloudDocuments, CloudRecord } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'

/*
 * Each device is a freshly loaded copy of the application's code with its own storage and clock. All share one cloud.
 */

let clouds = 0
/**
 * A new name for each test, so that its devices meet in one cloud and find nothing from earlier
 * tests.
 */
let cloudName = ''
/**
 * The true time in milliseconds. Each device action moves it on by one second, and a device sees
 * it shifted by its own `clockAhead`.
 */
let now = 0
/** The time of the latest change in the cloud. */
let cloudTime = 0
/**
 * Numbers the ids that `newId` gives out. They contain no underscore, which `rootOf` in the random
 * walk relies on.
 */
let designs = 0
/**
 * Grows through all tests without a reset, so that no two saves have the same bead colour.
 */
let lastColour = 0
const minute = 60_000

/** Grants each lock to one caller after the other, like a browser. */
function locks() {
  // The end of the queue for each lock name.
  const last = new Map<string, Promise<unknown>>()
  return {
    request<T>(name: string, ...[, work]: readonly [unknown, () => Promise<T>]): Promise<T> {
      // Starts once the previous turn for this name has ended, or in the next microtask when there
      // was none.
      const turn = Promise.resolve(last.get(name)).then(work)
      // The queue keeps a copy of the turn that cannot reject, so a failed piece of work does not
      // block the next one. The caller still gets the failure through `turn`.
      last.set(
        name,
        turn.catch(() => {}),
      )
      return turn
    },
  }
}

beforeEach(() => {
  // One lock manager for the whole test: the devices of a test share it, although each has its own
  // copy of the modules.
  vi.stubGlobal('navigator', { locks: locks() })
  cloudName = `devices-${++clouds}`
  now = Date.UTC(2026, 5, 1)
  cloudTime = 0
  designs = 0
  // Only `Date` is faked. The timers stay real, because `act` and the late answers wait with
  // `setTimeout`.
  vi.useFakeTimers({ toFake: ['Date'], now })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** Callbacks that let the pending cloud requests time out. */
const waiting = vi.hoisted(() => new Set<() => void>())

// Replaces waiting by the clock: a request is late only when a test calls its entry in `waiting`.
// The set is hoisted because this factory can run before the ordinary top-level code of the
// module.
vi.mock('../../platform/cloud/deadline', async (original) => {
  async function withDeadline<T>(answer: Promise<T>): Promise<T | 'late'> {
    // The promise below runs its function at once, so `timeOut` is already the real callback when
    // it joins `waiting`.
    let timeOut = () => {}
    const late = new Promise<'late'>((resolve) => {
      timeOut = () => resolve('late')
    })
    waiting.add(timeOut)
    answer.catch(() => {})
    // The entry goes away whether the answer came, failed or was late, so `waiting` holds pending
    // requests only.
    return Promise.race([answer, late]).finally(() => waiting.delete(timeOut))
  }
  async function answerInTime<T>(promise: Promise<T>): Promise<T> {
    const answer = await withDeadline(promise)
    // Here lateness becomes an error, whereas `withDeadline` hands it to the caller as a value.
    if (answer === 'late') throw new CloudError('deadline-exceeded')
    return answer as T
  }
  return { ...(await original<object>()), withDeadline, answerInTime }
})

/** How many requests the connection still lets through, and what happens to the answer of the last one. */
interface Connection {
  /**
   * Goes down by one before each request and may fall below zero. The request that brings it to -1
   * is the last one, whose fate `lastAnswer` decides. From -2 on, requests fail without reaching
   * the cloud.
   */
  requestsLeft: number
  /**
   * 'never sent' fails before the cloud hears of it. 'lost' lets the cloud do the work and then
   * reports an error. 'late' gives the answer after the deadline has passed.
   */
  lastAnswer: 'never sent' | 'lost' | 'late'
  /** The number of requests without an answer yet. */
  open: number
  /** The number of documents that queries have returned. */
  found: number
}

/** The cloud dates uploads by its own clock, whatever the device's clock says. */
const transactionOf =
  ({ transaction }: CloudDocuments): CloudDocuments['transaction'] =>
  (work) =>
    transaction((inner) => {
      // Rises with each transaction, even if the time stands still: with `cloudTime` and `now`
      // both at 1000, the next one gets 1001. Records written in the same run of a transaction
      // share one time.
      cloudTime = Math.max(cloudTime + 1, now)
      // Records without a `lastUpdated` field pass unchanged, so no date is added to them.
      const dated = (record: CloudRecord): CloudRecord =>
        'lastUpdated' in record ? { ...record, lastUpdated: new Date(cloudTime) } : record
      return work({
        ...inner,
        set: (path, record, options) => inner.set(path, dated(record), options),
        update: (path, fields) => inner.update(path, dated(fields)),
      })
    })

/**
 * Wraps the functions of the cloud so that they count as requests and can fail. A transaction
 * counts as one request, whatever it reads and writes inside, because its inner functions are not
 * wrapped.
 */
function overConnection(documents: CloudDocuments, connection: Connection): CloudDocuments {
  const asked = Object.entries({ ...documents, transaction: transactionOf(documents) }).map(([name, ask]) => {
    // Needs no connection, and gives the same ids each time a walk is repeated.
    if (name === 'newId') return [name, () => `design${++designs}`]
    if (name === 'watch') {
      // Opening a watch costs no request. Changes that arrive while no requests are left are
      // dropped here and not delivered later, so a device that was cut off has to catch up in
      // another way.
      const watch = (path: string, next: (document: CloudDocument) => void, failed: () => void) =>
        documents.watch(path, (document) => connection.requestsLeft > 0 && next(document), failed)
      return [name, watch]
    }
    async function askOver(...args: unknown[]) {
      // With `requestsLeft` at 1, the first request gets 0 and passes normally, the second gets -1
      // and meets `lastAnswer`, and the third gets -2 and fails.
      const left = --connection.requestsLeft
      const { lastAnswer } = connection
      if (left < -1 || (left < 0 && lastAnswer === 'never sent')) throw new CloudError('unavailable')
      const answer = await (ask as (...args: unknown[]) => unknown)(...args)
      // Thrown only after the call above, so a write has taken effect although the device is told
      // that it failed.
      if (left < 0 && lastAnswer === 'lost') throw new CloudError('unavailable')
      if (name === 'query') connection.found += (answer as readonly unknown[]).length
      if (left < 0) {
        // Lets the deadline pass for everything that is pending, then waits for one timer, so that
        // the time-out is handled before this answer arrives.
        for (const timeOut of waiting) timeOut()
        await new Promise((resolve) => setTimeout(resolve))
      }
      return answer
    }
    // Counts from the call until the answer or the failure. `act` reads `open` to learn whether
    // background work is still going on.
    const counted = (...args: unknown[]) => {
      connection.open += 1
      return askOver(...args).finally(() => (connection.open -= 1))
    }
    return [name, counted]
  })
  return Object.fromEntries(asked)
}

/**
 * Builds a device whose clock differs from the true time by `clockAhead` milliseconds; a negative
 * number puts it behind. Preparations use the plain `cloud.documents`, so they neither use up
 * requests nor fail.
 */
async function newDevice(clockAhead = 0) {
  // Makes the imports below load again. Without this, the devices would share their stores and
  // their storage.
  vi.resetModules()
  const load = {
    boxes: await import('../../platform/storage/boxes'),
    current: await import('../../platform/cloud/current-cloud'),
    local: await import('../../platform/cloud/local/local-cloud'),
    settings: await import('../../platform/cloud/sync-settings'),
    repository: await import('../../library/design-repository'),
    uploads: await import('../../library/design-uploads'),
    folders: await import('../../library/folders/folder-store'),
    inventory: await import('../../inventory/inventory-store'),
    document: await import('../../model/design-document'),
    designs: await import('../../model/stored-designs'),
    service: await import('./cloud-sync-service'),
  }
  const { repository, folders, inventory, service } = load
  await load.boxes.openMemoryBoxes()
  const cloud = await load.local.openLocalCloud(cloudName)
  // Infinity minus one is still infinity, so a connection is unlimited until a test sets a number.
  const connection: Connection = {
    requestsLeft: Number.POSITIVE_INFINITY,
    lastAnswer: 'never sent',
    open: 0,
    found: 0,
  }
  // Only documents go over the connection that can fail. Accounts are reached directly.
  load.current.connectCloud({ ...cloud, documents: overConnection(cloud.documents, connection) })
  const { accounts, documents } = cloud
  // Registers Ann only if nobody is signed in to this cloud yet; otherwise the device takes the
  // account it finds.
  const { uid } = accounts.current() ?? (await accounts.register('ann@example.com', 'needle')).account
  // Merged, because a later device runs this too and must not remove other fields from the user's
  // document.
  await documents.set(`users/${uid}`, { displayName: 'Ann' }, { merge: true })
  await load.settings.saveCloudSyncSetting(true)
  folders.watchDesignFolders()
  inventory.watchInventory()

  /** Performs an action at the time of the device's own clock. */
  const act =
    <Args extends unknown[], T>(work: (...args: Args) => Promise<T>) =>
    async (...args: Args) => {
      now += 1000
      // The faked `Date` belongs to the whole process. It keeps this device's time until the next
      // action sets it again.
      vi.setSystemTime(now + clockAhead)
      const answer = await work(...args)
      // Waits for background work, so that a random walk can be repeated exactly.
      for (let quiet = 0; quiet < 3; quiet = connection.open > 0 ? 0 : quiet + 1) {
        // The loop ends after three rounds in a row without an open request of this device. A
        // request that is open at the end of a round sets the count back to 0.
        await load.boxes.flushBoxes()
        await new Promise((resolve) => setTimeout(resolve))
      }
      return answer
    }
  return {
    cloud,
    uid,
    connection,
    sync: act(service.syncAll),
    /** Uses other beads each time. */
    save: act((name: string, id?: string) => {
      // Colour number 1 gives 'ff000001', number 2 gives 'ff000002'.
      const gridColors = [[(0xff000000 + ++lastColour).toString(16)]]
      // Keeps the folder that this device knows for the design. Otherwise changing the beads would
      // also take the design out of its folder.
      const { collectionId } = (id && load.designs.storedDesign(id)) || {}
      const record = { id, name, collectionId, rows: 1, columns: 1, gridColors }
      return repository.saveDesign(load.document.DesignDocument.fromMap(record))
    }),
    send: act(load.uploads.uploadSingleDesign),
    file: act(repository.assignDesignToFolder),
    delete: act(repository.deleteDesign),
    makeFolder: act(folders.createFolder),
    renameFolder: act(folders.renameFolder),
    deleteFolder: act(folders.deleteFolder),
    buy: act((name: string, totalBeadCount: number) =>
      inventory.addItem({
        name,
        totalBeadCount,
        code: null,
        brand: 'Czech',
        colorValue: 0xff123456,
        size: '11/0',
      }),
    ),
    addGrams: act(async (grams: number) => {
      // Takes the first item in stock, so something must have been bought or synced before.
      const [id] = inventory.inventoryProvider.getState().items.keys()
      // Adds single grams one after the other, so 3 grams are three separate changes.
      for (let gram = 0; gram < grams; gram += 1) await inventory.addGrams(id, 1)
    }),
    // Counts 200 beads as one gram: 400 beads are 2 grams, and 3 added grams make 5.
    grams: () =>
      [...inventory.inventoryProvider.getState().items.values()].map(
        ({ totalBeadCount }) => totalBeadCount / 200,
      ),
    design: (id: string) => load.designs.storedDesign(id),
    ids: () => repository.getPersonalDesigns().map(({ id }) => id),
    names: () =>
      repository
        .getPersonalDesigns()
        .map(({ name }) => name)
        .sort(),
    // Each entry is the id, a space and the name. Callers get the id back with `split(' ')[0]`.
    folders: () =>
      [...folders.designFolders.getState().folders.values()].map(({ id, name }) => `${id} ${name}`).sort(),
  }
}

type Device = Awaited<ReturnType<typeof newDevice>>

test('the evening on the phone is there on the tablet in the morning', async () => {
  const phone = await newDevice()
  const { id } = await phone.save('Rose')
  expect(await phone.sync()).toBe(true)
  const tablet = await newDevice()
  expect(await tablet.sync()).toBe(true)
  expect(tablet.names()).toEqual(['Rose'])
  // Saved under the phone's id, so it must replace the rose there and not appear beside it.
  await tablet.save('Red rose', id!)
  await tablet.sync()
  await phone.sync()
  expect(phone.names()).toEqual(['Red rose'])
})

test('a design whose upload failed goes up with the next sync, and until then the sync has failed', async () => {
  const phone = await newDevice()
  await phone.save('Rose')
  // Three requests pass, and from the fourth on they fail without being sent.
  phone.connection.requestsLeft = 3
  expect(await phone.sync()).toBe(false)
  phone.connection.requestsLeft = Number.POSITIVE_INFINITY
  expect(await phone.sync()).toBe(true)
  const tablet = await newDevice()
  await tablet.sync()
  expect(tablet.names()).toEqual(['Rose'])
})

test('a clock that is five minutes behind loses no later work', async () => {
  const tablet = await newDevice()
  const { id } = await tablet.save('Rose')
  await tablet.sync()
  // The phone dates its changes about five minutes before the tablet's 'Rose', although they are
  // made later. Comparing device times alone would take them for the older ones.
  const phone = await newDevice(-5 * minute)
  await phone.sync()
  await phone.save('Red rose', id!)
  await phone.save('Dark rose', id!)
  await phone.sync()
  await tablet.sync()
  expect([phone.names(), tablet.names()]).toEqual([['Dark rose'], ['Dark rose']])
})

test('a deleted design stays on a device that was offline, and appears on no new one', async () => {
  const phone = await newDevice()
  const { id } = await phone.save('Rose')
  await phone.sync()
  const tablet = await newDevice()
  await tablet.sync()
  // The deletion happens without a connection, so the cloud learns of it only from the later sync.
  phone.connection.requestsLeft = 0
  await phone.delete(id!)
  phone.connection.requestsLeft = Number.POSITIVE_INFINITY
  await phone.sync()
  await tablet.sync()
  const laptop = await newDevice()
  await laptop.sync()
  expect([phone.names(), tablet.names(), laptop.names()]).toEqual([[], ['Rose'], []])
})

test('a sync without changes asks little, whatever the number of designs', async () => {
  const phone = await newDevice()
  for (let number = 0; number < 12; number += 1) await phone.save(`Rose ${number}`)
  await phone.sync()
  await phone.sync()
  // Asking once for each of the 12 designs would use up these five requests, and the sync would
  // return false.
  phone.connection.requestsLeft = 5
  expect(await phone.sync()).toBe(true)
})

test.each([
  ['lost', { here: 15, cameAgain: 20 }],
  ['late', { here: 30, cameAgain: 0 }],
] as const)(
  'a first sync whose third portion is %s goes on where it stood',
  async (lastAnswer, { here, cameAgain }) => {
    const phone = await newDevice()
    // Saved without a connection, so the designs do not go up one by one but together in the sync
    // below.
    phone.connection.requestsLeft = 0
    for (let number = 0; number < 30; number += 1) await phone.save(`Rose ${number}`)
    phone.connection.requestsLeft = Number.POSITIVE_INFINITY
    await phone.sync() // uploads groups of ten, each with the same time
    now += 60 * minute
    const tablet = await newDevice()
    // The requests before the third batch: folders, stock, colours, the user and two batches.
    Object.assign(tablet.connection, { requestsLeft: 6, lastAnswer })
    // The seventh request is the third batch. `requestsLeft` falls to -1 there, so its answer is
    // lost or late, and the sync fails in both cases.
    expect(await tablet.sync()).toBe(false)
    // A late answer is still used, so all 30 designs are there. After a lost one, only the 15 from
    // the earlier batches are.
    expect(tablet.ids()).toHaveLength(here)
    // Sets `found` back, so that it counts only what the second sync downloads. After the lost
    // answer that is 20 for the 15 designs still to come, so five arrive twice: 15 lies in the
    // middle of a group of ten with the same time.
    Object.assign(tablet.connection, { requestsLeft: Number.POSITIVE_INFINITY, found: 0 })
    expect(await tablet.sync()).toBe(true)
    expect([tablet.ids().length, tablet.connection.found]).toEqual([30, cameAgain])
  },
)

test.each([
  ['the later ones are sent last', ['tablet', 'phone']],
  ['the later ones are sent first', ['phone', 'tablet']],
] as const)('beads that two devices add at once are both kept: %s', async (_, order) => {
  const devices = { phone: await newDevice(), tablet: await newDevice() }
  const { phone, tablet } = devices
  const { id } = await phone.save('Rose')
  await phone.sync()
  await tablet.sync()
  // Both devices are cut off, so neither knows of the other's change. The tablet saves first,
  // which makes the phone's beads the later ones.
  for (const { connection } of [phone, tablet]) connection.requestsLeft = 0
  await tablet.save('Red rose', id!)
  await phone.save('Dark rose', id!)
  // Goes through the order twice. In the first round each device sends its own version, and in the
  // second the device that began also gets what the other one sent.
  for (const name of [...order, ...order]) {
    devices[name].connection.requestsLeft = Number.POSITIVE_INFINITY
    expect(await devices[name].sync()).toBe(true)
  }
  expect([phone.names(), tablet.names()]).toEqual([
    ['Dark rose', 'Red rose'],
    ['Dark rose', 'Red rose'],
  ])
})

test('a lost answer to an upload makes no second design, whoever goes on', async () => {
  const phone = await newDevice()
  const { id } = await phone.save('Rose')
  await phone.sync()
  const tablet = await newDevice()
  // In the first round the phone itself goes on after the lost answer. In the second the tablet
  // fetches the design and goes on with it.
  for (const next of [phone, tablet]) {
    // The next request still takes effect in the cloud, but the phone is told that it failed.
    // Those after it are not sent.
    Object.assign(phone.connection, { requestsLeft: 0, lastAnswer: 'lost' })
    await phone.save('Red rose', id!)
    expect(await phone.send(id!)).toBe('waiting')
    phone.connection.requestsLeft = Number.POSITIVE_INFINITY
    if (next === tablet) await tablet.sync()
    await next.save('Dark rose', id!)
    await next.send(id!)
    await phone.sync()
    // Exactly one name: a version kept beside it would show up here as a second entry.
    expect(phone.names()).toEqual(['Dark rose'])
  }
})

test('whoever files an old copy keeps the beads that were added elsewhere', async () => {
  const phone = await newDevice()
  const { id } = await phone.save('Rose')
  await phone.sync()
  const tablet = await newDevice()
  await tablet.sync()
  await phone.save('Red rose', id!)
  await phone.send(id!)
  // The tablet has not synced since 'Red rose' was sent, so it files a copy that still has the old
  // beads.
  await tablet.file(id!, 'flowers')
  await phone.sync()
  for (const device of [tablet, phone])
    expect([device.names(), device.design(id!)?.collectionId]).toEqual([['Red rose'], 'flowers'])
})

test('a design that was changed after its deletion elsewhere comes back', async () => {
  const phone = await newDevice()
  const { id } = await phone.save('Rose')
  await phone.sync()
  const tablet = await newDevice()
  await tablet.sync()
  await phone.delete(id!)
  await phone.sync()
  // The tablet has not heard of the deletion and changes the copy that it still has.
  await tablet.save('Red rose', id!)
  await tablet.send(id!)
  await phone.sync()
  expect(phone.names()).toEqual(['Red rose'])
  // One more round shows that the result is stable and that the phone's earlier deletion does not
  // remove the design again.
  await phone.sync()
  await tablet.sync()
  expect([phone.names(), tablet.names()]).toEqual([['Red rose'], ['Red rose']])
})

test('two open devices that both add beads count them all, and then leave the cloud alone', async () => {
  const phone = await newDevice()
  await phone.buy('Ruby', 400)
  await phone.sync()
  const laptop = await newDevice()
  await laptop.sync()
  await phone.addGrams(3)
  // Nobody calls `sync` from here on. The change has to arrive through the watch that `newDevice`
  // started.
  await vi.waitFor(() => expect(laptop.grams()).toEqual([5]), 5000)
  await laptop.addGrams(1)
  await vi.waitFor(() => expect(phone.grams()).toEqual([6]), 5000)

  // A finite number makes each further request visible as a difference from 10.
  for (const { connection } of [phone, laptop]) connection.requestsLeft = 10
  await phone.makeFolder('Flowers')
  await vi.waitFor(() => expect(laptop.folders()).toEqual(phone.folders()), 5000)
  // Leaves time for writes that a device might send in answer to the change it has just received.
  await new Promise((resolve) => setTimeout(resolve, 400))
  // The phone used one request for its new folder and the laptop none. If receiving a change
  // caused a write, the laptop would be below 10.
  expect([phone.connection.requestsLeft, laptop.connection.requestsLeft]).toEqual([9, 10])
})

test('two devices that have deleted folders do not write their lists in turns', async () => {
  const devices = [await newDevice(), await newDevice()]
  const [phone, tablet] = devices
  for (const name of ['Flowers', 'Rings']) await phone.makeFolder(name)
  for (const device of devices) await device.sync()
  for (const [index, device] of devices.entries()) {
    device.connection.requestsLeft = 0
    // Both start from the same sorted list. The phone deletes entry 0 and the tablet entry 1, so
    // each deletion is unknown to the other device.
    await device.deleteFolder(device.folders()[index].split(' ')[0])
    device.connection.requestsLeft = Number.POSITIVE_INFINITY
  }
  const stored = () => phone.cloud.documents.get(`users/${phone.uid}/settings/designFolders`)
  for (const device of [phone, tablet]) await device.sync()
  // The list after both deletions have gone up. Another round of syncs must leave it exactly the
  // same.
  const { data } = await stored()
  for (const device of [phone, tablet]) await device.sync()
  expect((await stored()).data).toEqual(data)
})

/** Random numbers from 0 to 1, the same for the same seed. */
function randomFrom(seed: number) {
  let state = seed
  return () => {
    // `| 0` keeps the state a 32-bit integer.
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    // `>>> 0` makes the number unsigned, and the divisor is 2 to the power of 32. The result is
    // therefore below 1, and `below(count)` never returns `count` itself.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}

/**
 * `WALK_SEED` repeats one particular walk, and `WALKS` sets how many random ones run, two by
 * default. The seed stands in the test's title, so a failed walk can be run again.
 */
const seeds = process.env.WALK_SEED
  ? [Number(process.env.WALK_SEED)]
  : Array.from({ length: Number(process.env.WALKS ?? 2) }, () => Math.floor(Math.random() * 1e9))

test.each(seeds)(
  'walk %i: no design and no folder is lost, whatever the devices do',
  async (seed) => {
    const random = randomFrom(seed)
    const below = (count: number) => Math.floor(random() * count)
    // Returns undefined for an empty list, but still draws a number.
    const oneOf = <T>(items: readonly T[]): T | undefined => items[below(items.length)]
    const devices: Device[] = []
    // Two or three devices, with clocks from ten minutes behind to nine ahead. Adding `count`
    // milliseconds keeps two clocks from being equal: a draw of 0 with a count of 2 gives
    // -599,998.
    for (let count = 2 + below(2); count > 0; count -= 1)
      devices.push(await newDevice(below(20) * minute - 10 * minute + count))

    /** The current versions of each design, by its first id. Each version has a name of its own. */
    const latest = new Map<string, Set<string>>()
    // First ids of designs that were deleted at some point. The checks at the end skip them, since
    // such a design may be gone or have come back.
    const deleted = new Set<string>()
    const rootOf = (id: string) => id.split('_')[0]
    async function save(device: Device, name: string, id?: string) {
      // The version that this device sees, read before the save replaces it.
      const before = id && device.design(id)?.name
      const root = rootOf((await device.save(name, id)).id!)
      const forms = latest.get(root) ?? new Set()
      // Only the version that the device saw is replaced. If it changes 'Changed 3' while another
      // device has made 'Changed 5' unseen, 'Changed 5' stays in the set and must be found at the
      // end.
      if (before) forms.delete(before)
      latest.set(root, forms.add(name))
    }

    for (let step = 0; step < 120; step += 1) {
      const device = oneOf(devices)!
      const id = oneOf(device.ids())
      const folder = oneOf(device.folders())?.split(' ')[0]
      const isCutOff = random() < 0.5
      // In about half of the steps the device has 0 to 7 requests before the connection breaks.
      // The limit also covers the background work of that step.
      device.connection.requestsLeft = isCutOff ? below(8) : Number.POSITIVE_INFINITY
      device.connection.lastAnswer = oneOf(['never sent', 'lost', 'late'] as const)!
      // Of ten numbers, 0 and 1 create a design, 2 and 3 change one, 4 files, 5 deletes, 6 makes a
      // folder, 7 renames or deletes one, and 8 and 9 sync. Without a design the step creates one,
      // and a 7 without a folder syncs.
      const action = below(10)
      if (action < 2 || !id) await save(device, `New ${step}`)
      else if (action < 4) await save(device, `Changed ${step}`, id)
      else if (action === 4) await device.file(id, folder ?? null)
      else if (action === 5) {
        await device.delete(id)
        deleted.add(rootOf(id))
      } else if (action === 6) await device.makeFolder(`Folder ${step}`)
      else if (action === 7 && folder)
        await (random() < 0.7 ? device.renameFolder(folder, `Renamed ${step}`) : device.deleteFolder(folder))
      else await device.sync()
    }

    for (const device of devices) device.connection.requestsLeft = Number.POSITIVE_INFINITY
    // The first round brings all changes to the cloud. The second gives them to the devices that
    // synced before others had sent theirs.
    for (let round = 0; round < 2; round += 1)
      for (const device of devices) expect(await device.sync()).toBe(true)
    // A device without a past knows only what the cloud holds, so it shows whether something
    // exists on the old devices alone.
    devices.push(await newDevice())
    await devices.at(-1)!.sync()

    const [tablet] = devices
    for (const [root, forms] of latest) {
      if (deleted.has(root)) continue
      const namesOn = (device: Device) =>
        device.ids().flatMap((id) => (rootOf(id) === root ? [device.design(id)!.name] : []))
      const names = namesOn(tablet).sort()
      // Each version that nobody has replaced must be there; further ones are allowed. The root is
      // included only to name the design when the check fails.
      expect([root, ...names]).toEqual(expect.arrayContaining([...forms]))
      // The same version must not be there twice under different ids.
      expect(names).toEqual([...new Set(names)])
      for (const device of devices) expect([root, ...namesOn(device).sort()]).toEqual([root, ...names])
    }
    for (const device of devices) expect(device.folders()).toEqual(devices[0].folders())
  },
  90_000,
)
