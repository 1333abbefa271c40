/*
 * Runs provider sign-ins against the local cloud, with a mocked identity prompt in place of the
 * sign-in window and a mocked navigator that records where the user is sent. The fake-indexeddb
 * import comes first and supplies a global IndexedDB.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { provideLocalPrompts } from '../../platform/cloud/local/local-prompts'
import { hideMessage, shownMessage } from '../../ui/messages/messages'
import { connectNavigator } from '../../ui/navigation'
import { completeProviderSignIn, isProviderSignInRunning } from './sign-in-completion'

const go = vi.fn()
const askIdentity = vi.fn()
const isShown = () => true
const noTap = async () => false

beforeEach(async () => {
  connectCloud(await openLocalCloud())
  connectNavigator({ go, back() {}, canGoBack: () => false, location: () => ({ pathname: '/', search: '' }) })
  provideLocalPrompts(async () => ({ askIdentity, showMail() {} }))
  // Clears return values as well as calls, so each test sets up askIdentity itself.
  vi.resetAllMocks()
  hideMessage()
})

test('the first sign-in makes a profile, later ones keep it', async () => {
  askIdentity.mockResolvedValue({ email: 'ann@example.com', displayName: 'Ann' })
  // The first call sets the running flag before it waits for anything, so the second returns at
  // once: one prompt, for Google, and one navigation.
  await Promise.all([
    completeProviderSignIn('google', isShown, noTap),
    completeProviderSignIn('apple', isShown, noTap),
  ])
  expect(askIdentity).toHaveBeenCalledExactlyOnceWith('google')
  expect(go).toHaveBeenCalledExactlyOnceWith('/designers', { replace: true })

  const profile = `users/${cloud().accounts.current()?.uid}`
  expect((await cloud().documents.get(profile)).data).toMatchObject({ displayName: 'Ann' })
  await cloud().documents.update(profile, { displayName: 'Anna' })
  // The account exists by now, so the changed name must survive. The page counts as closed, so go
  // stays at its one earlier call.
  await completeProviderSignIn('google', () => false, noTap)
  expect((await cloud().documents.get(profile)).data).toMatchObject({ displayName: 'Anna' })
  expect(go).toHaveBeenCalledOnce()
})

// Without an identity no message appears, and an empty error text falls back to 'Please try
// again.'. In each case nothing navigates and the flag is false again.
test.each([
  ['a closed window', undefined, undefined],
  ['a refusal', new CloudError('odd', 'Closed today.'), 'Sign-in failed: Closed today.'],
  ['a refusal without words', new CloudError('odd', ''), 'Sign-in failed: Please try again.'],
  ['any other fault', new TypeError('x'), 'Sign-in failed. Please try again.'],
])('%s leaves the login page ready', async (_, error, message) => {
  askIdentity.mockImplementation(async () => {
    if (error) throw error
  })
  await completeProviderSignIn('google', isShown, noTap)
  expect(shownMessage.getState()?.text).toBe(message)
  expect([go.mock.calls.length, isProviderSignInRunning.getState()]).toEqual([0, false])
})

test('a window that the browser blocked opens with one more tap', async () => {
  // Only the first prompt is refused. The tap answers true, the second prompt returns Ben, and the
  // refusal leaves no message.
  askIdentity.mockRejectedValueOnce(new CloudError('popup-blocked', 'Blocked.'))
  askIdentity.mockResolvedValue({ email: 'ben@example.com', displayName: 'Ben' })
  await completeProviderSignIn('google', isShown, async () => true)
  expect([shownMessage.getState(), go.mock.calls.length]).toEqual([null, 1])
})
