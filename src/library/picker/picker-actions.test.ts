/*
 * Runs the picker actions against the real design and clipboard stores, with mocks only for the
 * host and the navigator. Each test picks a stored design by id and then checks what is open,
 * which messages were shown and how the picker was left. The stored designs and mock calls are set
 * up anew before each test, but the open design carries over from one test to the next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { scratchGridProvider } from '../../editor/scratch/scratch-grid-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { paintCell } from '../../editor/state/painting'
import { storeBox } from '../../platform/storage/boxes'
import { connectNavigator } from '../../ui/navigation'
import { getPersonalDesigns } from '../design-repository'
import { loadDesignIntoClipboard, openDesignAsCopy, openDesignForEditing } from './picker-actions'

const beads = [
  ['ff0000', '00ff00'],
  ['0', '0'],
]
const rose = {
  id: 'rose',
  name: 'Rose',
  rows: 2,
  columns: 2,
  stitchStyle: 'brick',
  gridColors: beads,
  canReshare: false,
}
/**
 * Agrees to replace the open design unless a test overrides the answer. Two pages stand for a
 * folder opened in a picker above the editor.
 */
const host = { showMessage: vi.fn(), confirmOtherDesign: vi.fn(async () => true), pagesOverEditor: () => 2 }
const [go, back] = [vi.fn(), vi.fn()]
const openId = () => currentDesignProvider.getState()?.id
const picked = (id: string) => getPersonalDesigns().find((design) => design.id === id)!

beforeEach(async () => {
  vi.clearAllMocks()
  // "glass" cannot be read as a colour, so loading this design fails with an error that names it.
  const broken = { ...rose, id: 'broken', gridColors: [['glass']] }
  await storeBox('personal_designs').change({ put: { rose, broken } })
  connectNavigator({
    go,
    back,
    // Allows the two pages that the host reports, so returning to the editor calls back(2) rather
    // than go.
    canGoBack: (pages) => pages <= 2,
    location: () => ({ pathname: '', search: '' }),
  })
})

test('a picked design takes the place of the open one, but not of unsaved beads without a question', async () => {
  await openDesignForEditing(picked('rose'), host)
  expect([openId(), back.mock.calls]).toEqual(['rose', [[2]]])
  // Painting a bead creates unsaved work, which makes the next opening ask first.
  paintCell(1, 1, 0xff0000ff)
  host.confirmOtherDesign.mockResolvedValueOnce(false)
  await openDesignAsCopy(picked('rose'), host)
  // The refused copy leaves "rose" open. One call in total also shows that the first opening asked
  // nothing.
  expect([openId(), host.confirmOtherDesign.mock.calls.length]).toEqual(['rose', 1])

  // With no pages above an editor, the picker is replaced by the home page. The refusal applied
  // once, so the host agrees again here.
  await openDesignAsCopy(picked('rose'), { ...host, pagesOverEditor: () => 0 })
  const copy = currentDesignProvider.getState()!
  // The copy loses its id but keeps the ban on passing it on; otherwise copying a gift would get
  // round it.
  expect(copy).toMatchObject({ id: null, name: 'Rose (Copy)', isPublic: false, data: { canReshare: false } })
  expect(go).toHaveBeenCalledWith('/home', { replace: true })
})

test('a design that cannot be read changes nothing, and the picker stays', async () => {
  await openDesignForEditing(picked('rose'), host)
  // Forgets the calls of the successful opening, so the counts below belong to the broken design
  // alone.
  vi.clearAllMocks()
  await openDesignForEditing(picked('broken'), host)
  expect(host.showMessage).toHaveBeenCalledWith(expect.stringMatching(/^Failed to load design: .*glass/), {
    tone: 'red',
  })
  expect([openId(), back.mock.calls.length]).toEqual(['rose', 0])
})

test('beads for the clipboard leave the open design alone', () => {
  const before = currentDesignProvider.getState()
  loadDesignIntoClipboard(picked('rose'), host)
  expect(scratchGridProvider.getState()).toMatchObject({
    sourceDesignId: 'rose',
    stitchStyle: 'brick',
    isDirty: false,
  })
  // Compares identity, not content: the open design must not even be replaced by an equal one.
  expect(currentDesignProvider.getState()).toBe(before)
})
