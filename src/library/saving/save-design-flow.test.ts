/*
 * Runs whole saves, from the open design to the stored record, on a simulated IndexedDB and a
 * local cloud. The first import installs that database globally, so it stands before the modules
 * that may use it. The tests open a design through openStored, change something, save, and compare
 * the store, the editor's state and the messages that the host recorded. One test replaces the
 * disk to make writes fail, and another delays the cloud's answers to control when a newer copy
 * arrives.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { addRowBottom } from '../../editor/state/grid-controls'
import { gridProvider, openGrid } from '../../editor/state/grid-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { paintCell } from '../../editor/state/painting'
import { saveCustomInstructions } from '../../instructions/weaving/save-instructions'
import {
  customInstructionsText,
  parseCustomInstructions,
} from '../../instructions/word-chart/custom-instructions'
import { gridAsColors } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { openLocalBoxes, storeBox } from '../../platform/storage/boxes'
import { memoryDisk } from '../../platform/storage/entry-disk'
import { builtInBeadSizes, designBeadSizeFromEntry } from '../../stitch/bead-size/bead-sizes'
import { storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import { assignDesignToFolder, deleteDesign } from '../design-repository'
import { loadDesignIntoEditor } from '../load-design-into-editor'
import { newerCopy } from '../newer-copy'
import { designCloudCopy } from './design-cloud-copy'
import { canSaveExisting, designToSave, type SaveHost, saveCopy, saveExisting } from './save-design-flow'

const red = 0xffff0000
/**
 * The name is stored trimmed, as 'Rose'. The double space yields no empty tag, but the repeated
 * 'red' is kept.
 */
const choice = { name: ' Rose ', tags: '  red  blue red ', isPublic: false }
/**
 * Plays a dialog that stays open and a user who agrees to overwrite.
 */
const host = {
  isShown: () => true,
  showMessage: vi.fn(),
  askOverwrite: vi.fn<SaveHost['askOverwrite']>(async () => 'overwrite'),
}
const messages = () => host.showMessage.mock.calls.map(([text]) => text)
/**
 * Gives each test an account of its own.
 */
let people = 0

beforeEach(async () => {
  // The cloud must be connected before an account can be registered in it.
  connectCloud(await openLocalCloud())
  people += 1
  await cloud().accounts.register(`ann${people}@example.com`, 'needle')
  host.showMessage.mockClear()
})

/**
 * openStored stores this size with the design, so that a test can check whether a copy keeps it.
 */
const seedBeads = designBeadSizeFromEntry(builtInBeadSizes.find(({ label }) => label.includes('8/0'))!)

/** Stores and opens a small design that has fields unknown to the editor. */
async function openStored(id = 'rose'): Promise<string> {
  // The signed-in user must be the designer, or canSaveExisting would refuse to overwrite the
  // design.
  const uid = cloud().accounts.current()!.uid
  const record = {
    ...{ id, name: 'Old', designerId: uid, rows: 2, columns: 5, stitchStyle: 'peyote', glitter: 3 },
    ...{ origin: 'orvane_share', canReshare: false, collectionId: 'public roses', numLikes: 7 },
    gridColorsJson: JSON.stringify([Array(5).fill('ff00ff00'), Array(5).fill('00ff0000')]),
    ...storedBeadSize(seedBeads),
  }
  // Stored before it is opened: designToSave looks the design up by its id and would treat a
  // missing one as new.
  await storeBox('designs').put(id, record)
  await storeBox('personal_designs').put(id, record)
  await loadDesignIntoEditor(DesignDocument.fromMap(record))
  return uid
}

test('saving over a design keeps all that the user did not change', async () => {
  await openStored()
  paintCell(0, 1, red)
  expect(await saveExisting(choice, host)).toBe(true)
  const { data } = storedDesign('rose')!
  expect(data).toMatchObject({ glitter: 3, origin: 'orvane_share', canReshare: false, numLikes: 7 })
  expect(data).toMatchObject({ name: 'Rose', tags: ['red', 'blue', 'red'], collectionId: 'public roses' })
  expect(data).toMatchObject({ rows: 2, columns: 5 })
  expect(data).not.toHaveProperty('gridColorsJson')
  // Row 0 has the painted cell in column 1. The cells of row 1 were stored as 00ff0000, which is
  // fully transparent, and come back as 0.
  expect(data.gridColors).toEqual([
    ['ff00ff00', 'ffff0000', ...Array(3).fill('ff00ff00')],
    Array(5).fill('0'),
  ])
  expect(gridAsColors(storedDesign('rose')!)).toEqual(openGrid())
  expect(currentDesignProvider.getState()?.data).toEqual(data)
})

test('a dialog that was cancelled while the cloud was asked neither asks nor saves', async () => {
  await openStored()
  // beforeEach clears only the messages, so calls from earlier tests must be removed here.
  host.askOverwrite.mockClear()
  expect(await saveExisting(choice, { ...host, isShown: () => false })).toBe(false)
  expect(host.askOverwrite).not.toHaveBeenCalled()
  expect(storedDesign('rose')?.name).toBe('Old')
})

test('an order that was written down for the new size takes the place of the old one', async () => {
  // The single step contains the number of rows, so order(2) and order(3) are different texts.
  const order = (rows: number) =>
    customInstructionsText({ rows, columns: 5, steps: [{ indices: [rows], label: null, rtl: false }] })
  await openStored()
  await saveCustomInstructions(parseCustomInstructions(order(2)))
  addRowBottom()
  await saveCustomInstructions(parseCustomInstructions(order(3)))
  // The new order is not in the stored design yet. The save takes it from the editor's state,
  // where it has priority over the stored one.
  expect(storedDesign('rose')?.customInstructionsJson).toBe(order(2))
  await saveExisting(choice, host)
  expect(storedDesign('rose')?.customInstructionsJson).toBe(order(3))
})

test('a design that was filed while it was open stays in its folder', async () => {
  await openStored()
  await assignDesignToFolder('rose', 'flowers')
  // The open design still names 'public roses'. The save starts from the stored version, which
  // already names 'flowers'.
  await saveExisting(choice, host)
  expect(storedDesign('rose')?.collectionId).toBe('flowers')
  // A folderId in the choice replaces the stored folder; only undefined keeps it.
  await saveExisting({ ...choice, folderId: '' }, host)
  expect(storedDesign('rose')?.collectionId).toBe('')
})

test('a copy is a design of its own, woven with the same beads', async () => {
  await openStored()
  expect(await saveCopy(choice, host)).toBe(true)
  const copy = currentDesignProvider.getState()!
  expect(copy.id).not.toBe('rose')
  expect(copy.beadSize).toEqual(seedBeads)
  // withChoices carries canReshare over and resets the likes. The origin is not among the fields
  // that it gives to a copy.
  expect([copy.data.canReshare, copy.numLikes, copy.origin, copy.collectionId]).toEqual([false, 0, null, ''])
  expect(storedDesign('rose')?.name).toBe('Old')
})

test('a design that was deleted while it was open is saved as a new one', async () => {
  await openStored()
  await deleteDesign('rose')
  // designToSave no longer finds the design in the store and drops its id, so nothing is left to
  // overwrite.
  expect(canSaveExisting(designToSave())).toBe(false)
  expect(await saveCopy(choice, host)).toBe(true)
  // Without an id this counts as a first save, so the message does not speak of a copy.
  expect(messages()).toEqual(['messages.design_saved_successfully'])
})

test('the cloud gets its copy; one in this browser is no reason to speak of it', async () => {
  await saveCloudSyncSetting(true)
  const uid = await openStored()
  await cloud().documents.set(`users/${uid}`, {})
  await saveExisting(choice, host)
  expect(messages()).toEqual(['messages.design_saved_successfully'])
  // The upload runs in finishSave, which the save does not await, so the test polls for up to
  // three seconds.
  await vi.waitFor(async () => expect((await cloud().documents.get('designs/rose')).data).toBeTruthy(), 3000)
  expect(messages()).toHaveLength(1)
})

// In the first case the newer copy is known before the first question, which already shows both
// versions. In the second, the cloud answers only after the first question was asked, so
// saveExisting has to ask again.
test.each(['at once', 'while the question is open'])(
  'beads that another device has saved are not replaced unseen: the cloud tells of them %s',
  async (when) => {
    await saveCloudSyncSetting(true)
    // Separate ids keep the two cases from sharing a design.
    const id = `rose ${when}`
    await openStored(id)
    paintCell(0, 1, red)
    const gridColorsJson = JSON.stringify([Array(5).fill('ff0000ff'), Array(5).fill('ff0000ff')])
    // The other device's version has only blue beads and a savedAt of now.
    const there = designCloudCopy({ ...storedDesign(id)!.data, gridColorsJson, savedAt: Date.now() })
    await cloud().documents.set(`designs/${id}`, there)
    let answer = () => {}
    if (when !== 'at once') {
      // Taken before the spy is installed, so that the mock can still call the real method.
      const { get } = cloud().documents
      const isLate = new Promise<void>((resolve) => {
        answer = resolve
      })
      vi.spyOn(cloud().documents, 'get').mockImplementation(async (path) => {
        // Reads hang until askOverwrite calls `answer`. The flow must reach its question without
        // them, or the test would never get on.
        await isLate
        return get(path)
      })
    }
    const asked: boolean[] = []
    const askOverwrite = async (_: DesignDocument, isChangedElsewhere: boolean) => {
      asked.push(isChangedElsewhere)
      answer()
      // Keeps the question open until the newer copy has arrived, so that saveExisting finds a
      // different savedAt afterwards.
      await vi.waitFor(() => expect(newerCopy()).not.toBeNull())
      // Agrees to overwrite while no other version is known, and cancels once one is reported.
      return isChangedElsewhere ? undefined : 'overwrite'
    }
    expect(await saveExisting(choice, { ...host, askOverwrite })).toBe(false)
    expect(asked).toEqual(when === 'at once' ? [true] : [false, true])
  },
)

test('when the device is full, the design stays as it was, here and in the editor', async () => {
  const disk = memoryDisk()
  // Must come before openStored, which writes to these boxes.
  await openLocalBoxes(disk)
  await openStored()
  const before = storedDesign('rose')
  const open = currentDesignProvider.getState()
  const { change } = disk
  // Writes to the disk fail from here until `change` is restored.
  disk.change = () => Promise.reject(new Error('no room'))
  expect(await saveExisting(choice, host)).toBe(false)
  disk.change = change
  expect(messages()).toEqual(['Error saving design: no room'])
  // The editor's state is replaced only after the design was stored, so a failed write leaves both
  // untouched.
  expect([storedDesign('rose'), currentDesignProvider.getState()]).toEqual([before, open])
})

test('a design whose beads cannot be read leaves the editor as it is', async () => {
  await openStored()
  const before = gridProvider.getState()
  // 'glass' is no colour, and the error has to mention it. The second design below has no beads at
  // all.
  const broken = {
    id: 'broken',
    rows: 2,
    columns: 2,
    gridColors: [
      ['ff0000', 'glass'],
      ['0', '0'],
    ],
  }
  await expect(loadDesignIntoEditor(DesignDocument.fromMap(broken))).rejects.toThrow('glass')
  await expect(loadDesignIntoEditor(DesignDocument.fromMap({ rows: 9, columns: 9 }))).rejects.toThrow()
  // Both loads must fail before they touch the grid or the open design.
  expect([gridProvider.getState(), currentDesignProvider.getState()?.id]).toEqual([before, 'rose'])
})
