import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { deleteDesign, storedDesign } from '../../library/design-repository'
import { gridAsColors } from '../../model/compact-pattern'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { createBlankScratch, pasteIntoScratch, scratchGridProvider } from './scratch-grid-store'
import { saveScratch } from './scratch-save'

const scratch = () => scratchGridProvider.getState()!

test('a piece becomes a design of its own, is saved over it, and anew once that is deleted', async () => {
  connectCloud(await openLocalCloud())
  await cloud().accounts.register('ann@example.com', 'needle')
  const host = {
    showMessage: vi.fn(),
    confirmOverwrite: vi.fn(async () => true),
    askName: vi.fn(async () => ' Border '),
  }
  createBlankScratch(2, 3, 'brick', null)
  await saveScratch(host)
  const { sourceDesignId: id } = scratch()
  expect(storedDesign(id!)).toMatchObject({ name: 'Border', stitchStyle: 'brick', rows: 2, columns: 3 })

  pasteIntoScratch([{ row: 1, column: 1, colour: 0xffff0000 }])
  await saveScratch(host)
  expect([host.askName.mock.calls.length, scratch().isDirty]).toEqual([1, false])
  expect(gridAsColors(storedDesign(id!)!)).toEqual(scratch().grid)

  await deleteDesign(id!)
  await saveScratch(host)
  expect(host.confirmOverwrite).toHaveBeenCalledTimes(1)
  expect(scratch().sourceDesignId).not.toBe(id)
})
