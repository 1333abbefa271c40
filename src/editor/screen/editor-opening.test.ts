/*
 * Checks what the editor shows after opening: the stored session, the design named in the address,
 * or work that is already there. Before each test a session is written to storage and the stores
 * are emptied, so red at row 1, column 2 can only come from storage. The address and the user's
 * answer are passed in, which lets a test choose both.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { storeBox } from '../../platform/storage/boxes'
import { shownMessage } from '../../ui/messages/messages'
import { connectNavigator } from '../../ui/navigation'
import { createBlankScratch, scratchGridProvider, showScratch } from '../scratch/scratch-grid-store'
import { gridProvider, openGrid } from '../state/grid-store'
import { openInEditor } from '../state/incoming-design'
import { paintCell } from '../state/painting'
import { stitchOf, stitchStyleProvider } from '../state/stitch-state'
import { writeCurrentWork } from '../state/working-state'
import { openEditor } from './editor-opening'

const red = 0xffff0000
/**
 * Agrees unless a test sets another answer for a single call.
 */
const confirmOtherDesign = vi.fn(async () => true)
const open = (query = '') => openEditor(new URLSearchParams(query), confirmOtherDesign)
const storedScratch = () => storeBox('settings').get('scratch_session_state')

/** Stores a session with one red bead in a peyote piece, then closes the editor as a reload would. */
beforeEach(async () => {
  await openInEditor({ grid: filledGrid(4, 4), stitch: stitchOf('peyote', null) })
  paintCell(1, 2, red)
  await writeCurrentWork()
  // The second argument replaces the whole state, so nothing of the painted grid remains in
  // memory, including its history.
  gridProvider.setState(gridProvider.getInitialState(), true)
  stitchStyleProvider.setState('loom')
})

test('the last session comes back with its scratch grid, and is not read again within a visit', async () => {
  createBlankScratch(3, 3, 'peyote', null)
  const scratch = scratchGridProvider.getState()
  await expect.poll(storedScratch).toBeDefined()
  const session = storedScratch()
  showScratch(null)
  // The removal must have reached storage before the session is put back, or it could delete the
  // copy that the test needs.
  await expect.poll(storedScratch).toBeUndefined()
  await storeBox('settings').put('scratch_session_state', session)

  await open()
  expect(openGrid()[1][2]).toBe(red)
  expect(scratchGridProvider.getState()).toEqual(scratch)

  // This bead is not in the stored session. Reading the session a second time would lose it.
  paintCell(0, 0, red)
  await open()
  expect(openGrid()[0][0]).toBe(red)
})

test('a design that cannot be opened leaves the last session, and leaves the address', async () => {
  const go = vi.fn()
  connectNavigator({
    go,
    back: () => {},
    canGoBack: () => false,
    location: () => ({ pathname: '/home', search: '' }),
  })
  await open('loadDesignId=lost')
  expect(shownMessage.getState()?.text).toContain('Failed to load design: ')
  expect(openGrid()[1][2]).toBe(red)
  // The address loses its query even though the loading failed, and it is replaced, so no extra
  // step is added to the history.
  expect(go).toHaveBeenCalledWith('/home', { replace: true })
})

test('beads that are stored nowhere give way to the design of the address only when the user agrees', async () => {
  const rose = { id: 'rose', rows: 1, columns: 1, gridColors: [['ff00ff00']] }
  await storeBox('designs').put('rose', rose)
  // The refusal holds for one call only. The first opening therefore restores the session, and the
  // second, with the usual consent, loads the design.
  confirmOtherDesign.mockResolvedValueOnce(false)
  await open('loadDesignId=rose')
  expect(openGrid()[1][2]).toBe(red)
  await open('loadDesignId=rose')
  expect(openGrid()).toEqual([Uint32Array.of(0xff00ff00)])
})
