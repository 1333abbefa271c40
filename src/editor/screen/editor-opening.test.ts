import { expect, test } from 'vitest'
import { filledGrid } from '../../model/grid'
import { storeBox } from '../../platform/storage/boxes'
import { createBlankScratch, scratchGridProvider, showScratch } from '../scratch/scratch-grid-store'
import { gridProvider, openGrid } from '../state/grid-store'
import { openInEditor } from '../state/incoming-design'
import { paintCell } from '../state/painting'
import { stitchOf, stitchStyleProvider } from '../state/stitch-state'
import { keepWorkingState } from '../state/working-state'
import { openEditor } from './editor-opening'

const red = 0xffff0000

test('the last session comes back, its scratch grid beside it, and is not read again within a visit', async () => {
  const stopKeeping = keepWorkingState()
  await openInEditor({ grid: filledGrid(4, 4), stitch: stitchOf('peyote', null) })
  paintCell(1, 2, red)
  createBlankScratch(3, 3, 'peyote', null)
  stopKeeping()
  const scratch = scratchGridProvider.getState()
  const storedScratch = () => storeBox('settings').get('scratch_session_state')
  await expect.poll(storedScratch).toBeDefined()
  const session = storedScratch()

  // As after a reload.
  gridProvider.setState(gridProvider.getInitialState(), true)
  stitchStyleProvider.setState('loom')
  showScratch(null)
  await expect.poll(storedScratch).toBeUndefined()
  await storeBox('settings').put('scratch_session_state', session)
  await openEditor()
  expect(openGrid()[1][2]).toBe(red)
  expect(scratchGridProvider.getState()).toEqual(scratch)

  paintCell(0, 0, red)
  await openEditor()
  expect(openGrid()[0][0]).toBe(red)
})
