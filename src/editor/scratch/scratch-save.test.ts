/*
 * Checks saving from the scratch grid through to the stored designs, with an in-memory IndexedDB,
 * a local cloud and mocked dialogs. The first test follows one piece through creation, overwriting
 * and deletion. The second follows a stored design that is copied. Both read the result back
 * through the scratch's source id, which each save sets anew.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { deleteDesign } from '../../library/design-repository'
import { gridAsColors } from '../../model/compact-pattern'
import { storedDesign } from '../../model/stored-designs'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { builtInBeadSizes, designBeadSizeFromEntry } from '../../stitch/bead-size/bead-sizes'
import { storedBeadSize } from '../../stitch/bead-size/stored-bead-size'
import {
  createBlankScratch,
  loadScratchFromDesign,
  pasteIntoScratch,
  scratchGridProvider,
} from './scratch-grid-store'
import { saveScratch, saveScratchAsNew } from './scratch-save'

/**
 * Valid only after a test has created or loaded a scratch, since the store's state may be null
 * before that.
 */
const scratch = () => scratchGridProvider.getState()!
const host = {
  showMessage: vi.fn(),
  confirmOverwrite: vi.fn(async () => true),
  askName: vi.fn(async () => ' Border '),
}

// Clearing the mocks resets their call counts, on which the assertions below rely, and keeps their
// answers.
beforeEach(async () => {
  vi.clearAllMocks()
  connectCloud(await openLocalCloud())
})

test('a piece becomes a design of its own, is saved over it, and anew once that is deleted', async () => {
  await cloud().accounts.register('ann@example.com', 'needle')
  createBlankScratch(2, 3, 'brick', null)
  await saveScratch(host)
  const { sourceDesignId: id } = scratch()
  expect(storedDesign(id!)).toMatchObject({ name: 'Border', stitchStyle: 'brick', rows: 2, columns: 3 })

  pasteIntoScratch([{ row: 1, column: 1, colour: 0xffff0000 }])
  await saveScratch(host)
  // Still one question for a name, so the second save went over the existing design. It also left
  // the scratch without unsaved changes.
  expect([host.askName.mock.calls.length, scratch().isDirty]).toEqual([1, false])
  expect(gridAsColors(storedDesign(id!)!)).toEqual(scratch().grid)

  await deleteDesign(id!)
  await saveScratch(host)
  // The single call comes from the second save. The third found no stored design and went straight
  // to asking for a name.
  expect(host.confirmOverwrite).toHaveBeenCalledTimes(1)
  expect(scratch().sourceDesignId).not.toBe(id)
})

test('a copy of a stored design keeps its bead size, and the ban on sharing it', async () => {
  const source = { id: 'seeds', canReshare: false, rows: 1, columns: 1, gridColors: [['ffff0000']] }
  const seeds = designBeadSizeFromEntry(builtInBeadSizes.find(({ label }) => label.includes('8/0'))!)
  // Put straight into the box, so the source has its bead size and sharing ban without going
  // through the save flow.
  await storeBox('designs').put('seeds', { ...source, ...storedBeadSize(seeds) })
  loadScratchFromDesign(storedDesign('seeds')!, null)
  await saveScratchAsNew(host)
  const copy = storedDesign(scratch().sourceDesignId!)!
  expect([copy.beadSize, copy.data.canReshare, copy.id === 'seeds']).toEqual([seeds, false, false])
})
