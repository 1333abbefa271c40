/*
 * Runs the whole path of a gift against the local cloud, with an in-memory IndexedDB in place of
 * the browser's. Before each test, one account really sends a design to another, and the code and
 * the answer for an unknown ID are kept in variables for the tests to use. Each test then calls
 * `openGift` with a host whose answers are fixed in advance, and looks at the stored designs, the
 * open grid and the navigation calls.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { openGrid } from '../../editor/state/grid-store'
import { openInEditor } from '../../editor/state/incoming-design'
import { stitchOf } from '../../editor/state/stitch-state'
import { getPersonalDesigns } from '../../library/design-repository'
import { newDesignDocument } from '../../model/design-document'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { provideLocalContent } from '../../platform/cloud/local/local-content'
import { connectNavigator } from '../../ui/navigation'
import { type GiftHost, openGift } from './open-gift'
import { type SendHost, sendDesignToRecipient } from './send-design'
import { sharingFunctions } from './server/sharing-functions'
import { ensureSharingCard } from './sharing-calls'

const go = vi.fn()
/**
 * Gives each test a database name of its own, 'gifts-1', then 'gifts-2', so that designs saved by
 * one test are not found by the next.
 */
let visits = 0
let code = ''
let wordsForNobody = ''

/** Ann sends Ben a red rose. Then Ben signs in, with an unsaved green design in the editor. */
beforeEach(async () => {
  provideLocalContent(async () => ({
    functions: sharingFunctions,
    samples: { version: 0, load: async () => ({}) },
  }))
  connectCloud(await openLocalCloud(`gifts-${++visits}`))
  const location = () => ({ pathname: '/designers', search: '' })
  connectNavigator({ go, back: () => {}, canGoBack: () => false, location })

  const { accounts } = cloud()
  await accounts.register('ben@example.com', 'needle')
  // Must run before the next registration: the card belongs to whoever is signed in, and that has
  // to be the recipient.
  const { sharingId } = await ensureSharingCard(null)
  const designerId = (await accounts.register('ann@example.com', 'needle')).account.uid
  const look = { grid: filledGrid(3, 3, 0xffff0000), stitchStyle: 'loom', createdAt: new Date() } as const
  const ways: SendHost = {
    isShown: () => true,
    showMessage: () => {},
    askRecipient: async (find) => {
      // An ID that belongs to nobody here. The answer is then a text instead of a recipient, and
      // the last test checks it.
      wordsForNobody = (await find('OV-AAAA-AAAA-AA')) as string
      const found = await find(String(sharingId))
      return typeof found === 'string' ? undefined : found
    },
    confirmShare: async () => true,
    showGift: async (gift) => {
      code = gift.code
    },
  }
  await sendDesignToRecipient(newDesignDocument({ id: 'rose', name: 'Rose', designerId, ...look }), ways)
  // The recipient has to be the signed-in user from here on, because a saved gift is stored only
  // if its `designerId` matches that user.
  await accounts.signIn('ben@example.com', 'needle')
  await openInEditor({ grid: filledGrid(3, 3, 0xff00ff00), stitch: stitchOf('loom', null) })
  // Forgets navigation caused by the preparation, so that the tests count their own calls alone.
  go.mockClear()
})

/**
 * Builds a host whose user makes the given choice in the preview and declines to replace the open
 * design.
 */
const hostOf = (choice: 'open' | 'save', isShown = () => true) => ({
  isShown,
  setBusy: () => {},
  showMessage: vi.fn<GiftHost['showMessage']>(),
  showPreview: async () => choice,
  confirmOtherDesign: vi.fn(async () => false),
  close: vi.fn(),
})

test('a saved gift is stored before the editor asks about unsaved work', async () => {
  const host = hostOf('save')
  await openGift(code, host)
  expect(host.confirmOtherDesign).not.toHaveBeenCalled() // The editor asks instead.
  const [{ id, name }] = getPersonalDesigns()
  expect(name).toBe('Rose')
  // `openGift` does not wait for the navigation to finish, so the call may come a little later.
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith(`/home?loadDesignId=${id}`, expect.anything()))
})

test('a gift is saved even if its dialog was closed meanwhile', async () => {
  // `openGift` asks `isShown` after the preview answer (1), after the choice (2) and after storing
  // (3). With `<= 2` the dialog vanishes exactly at the third, when the design is stored but the
  // editor has not been opened.
  let looks = 0
  await openGift(
    code,
    hostOf('save', () => ++looks <= 2),
  )
  expect(getPersonalDesigns()).toHaveLength(1)
  expect(go).not.toHaveBeenCalled()
})

test('opening a gift does not replace unsaved work without asking', async () => {
  await openGift(code, hostOf('open'))
  // The editor still holds the green grid, nothing was stored and no page was opened, because
  // declining ends `openGift` before it fetches the design.
  expect([openGrid()[0][0], getPersonalDesigns(), go.mock.calls]).toEqual([0xff00ff00, [], []])
})

test('a gift is shown although its preview is empty and its beads have the older form', async () => {
  // A 3 × 3 grid in the older form: rows of hexadecimal texts instead of numbers.
  const older = { name: 'Rose', stitchStyle: 'loom', gridColors: Array(3).fill(Array(3).fill('ffff0000')) }
  // The preview succeeds without a `designSnapshot`, which makes `openGift` fetch the design with
  // 'openOrvaneShare' before it shows anything.
  vi.spyOn(cloud().functions, 'call').mockImplementation(async (name) =>
    name === 'openOrvaneShare' ? { success: true, designData: older } : { success: true },
  )
  // Returns undefined, which counts as no choice, so the flow stops right after the preview.
  const showPreview = vi.fn<GiftHost['showPreview']>()
  await openGift(code, { ...hostOf('open'), showPreview })
  expect(showPreview).toHaveBeenCalledWith(expect.objectContaining({ data: older }))
})

test('without a server, the message for an unknown ID says that only this device was searched', () => {
  expect(wordsForNobody).toBe('design_picker.share_contact_error sharing.only_this_device')
})
