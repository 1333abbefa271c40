/*
 * Checks who counts as signed in while the server is slow, refuses or is never heard. Requests
 * hang until a test settles them through `answer`, so each test decides when the server speaks.
 * Storage starts with Ann signed in, both for the SDK and in the app's own record. A second
 * `start` acts as a reopened page: the app is new, but storage is kept.
 */
import { deleteApp, type FirebaseApp, initializeApp } from 'firebase/app'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { firebaseAccounts } from './firebase-accounts'
import { project } from './test-project.fixture'

const ann = { uid: 'ann', email: 'ann@example.com', displayName: 'Ann', signInMethods: ['password'] }
const providerData = [{ providerId: 'password', uid: ann.email }]
const tokens = { refreshToken: 'r', accessToken: 'a', expirationTime: Date.now() + 3_600_000 }

let app: FirebaseApp
let answer: (status: number, content: unknown) => void

/** Starts with a connection that accepts requests and does not respond until `answer` is called. */
async function start() {
  // Without this, `initializeApp` would return the existing app, whose SDK state is already in
  // memory, instead of reading storage afresh.
  if (app) await deleteApp(app)
  app = initializeApp(project)
  const accounts = await firebaseAccounts(app)
  const told: (string | null)[] = []
  accounts.watch((account) => told.push(account?.uid ?? null))
  return { accounts, told }
}

beforeEach(() => {
  const user = { ...ann, emailVerified: true, isAnonymous: false, providerData, stsTokenManager: tokens }
  localStorage.setItem(`firebase:authUser:${project.apiKey}:[DEFAULT]`, JSON.stringify(user))
  localStorage.setItem('orvane-account', JSON.stringify(ann))
  vi.spyOn(globalThis, 'fetch').mockImplementation(
    () =>
      new Promise((resolve) => {
        // Each request replaces `answer`, so it settles only the latest one.
        answer = (status, content) => resolve(new Response(JSON.stringify(content), { status }))
      }),
  )
})
afterEach(async () => {
  vi.restoreAllMocks()
  localStorage.clear()
  indexedDB.deleteDatabase('firebaseLocalStorageDb')
})

test('a start whose connection hangs knows who is signed in, and hears later that the account is gone', async () => {
  const { accounts, told } = await start()
  // The start has returned after its time limit although no response came, so this account is the
  // remembered one.
  expect([accounts.current(), told]).toEqual([ann, ['ann']])
  answer(400, { error: { code: 400, message: 'USER_NOT_FOUND' } })
  await vi.waitFor(() => expect(told).toEqual(['ann', null]))
  expect(accounts.hasEnded()).toBe(true)
  expect(localStorage.getItem('orvane-account')).toBeNull()
})

const annAtServer = { users: [{ localId: 'ann', email: ann.email, providerUserInfo: providerData }] }

test('who signs out while the connection hangs stays out', async () => {
  const { accounts, told } = await start()
  await accounts.signOut()
  expect([accounts.current(), told]).toEqual([null, ['ann', null]])
  // The page is closed before the SDK knows about the sign-out.
  const next = await start()
  expect(next.told).toEqual([null])
  answer(200, annAtServer)
  await expect(next.accounts.confirmPassword('needle')).rejects.toMatchObject({ code: 'no-current-user' })
  expect(next.told).toEqual([null])
})

test('nobody gets into the account of the one who has just left, least of all with a wrong password', async () => {
  await (await start()).accounts.signOut()
  const { accounts, told } = await start()
  const attempt = accounts.signIn('ben@example.com', 'wrong')
  // Marks the rejection as handled, since it may come before the expectation below is attached.
  attempt.catch(() => {})
  answer(200, annAtServer) // the connection is back
  const asked = () => vi.mocked(fetch).mock.lastCall?.[0]
  // Waits until the sign-in request itself is out: an earlier `answer` would settle the request
  // before it.
  await vi.waitFor(() => expect(asked()).toContain('signInWithPassword'))
  answer(400, { error: { code: 400, message: 'INVALID_PASSWORD' } })
  await expect(attempt).rejects.toMatchObject({ code: 'wrong-password' })
  // The third start shows that nothing of Ann's sign-in is left in storage either.
  expect([accounts.current(), told, (await start()).told]).toEqual([null, [null], [null]])
})

test('a sign-out in another tab counts here at once', async () => {
  const { accounts, told } = await start()
  answer(200, annAtServer)
  // A token is given only once the SDK is ready, so the sign-out below meets a user the SDK holds
  // itself.
  await accounts.idToken()
  localStorage.setItem('orvane-account', 'nobody')
  // A browser sends this event only to the other tabs, so the test has to send it here. `hasEnded`
  // stays false because the user left and was not rejected.
  window.dispatchEvent(new StorageEvent('storage', { key: 'orvane-account' }))
  expect([accounts.current(), told, accounts.hasEnded()]).toEqual([null, ['ann', null], false])
})
