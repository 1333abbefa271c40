/*
 * Checks which location routerRedirect answers for a path and a state of the user, where null lets
 * the navigation continue. The first table covers ordinary navigations. The second makes the
 * version check throw and follows the sign-out, including the navigation that starts while the
 * first one is still running.
 */
import { expect, test, vi } from 'vitest'
import { ForcedReauthenticationRequired } from '../services/version-check'
import { type RedirectHost, routerRedirect } from './redirect'

/**
 * Without changes the host is a signed-in, onboarded user with a current version and no
 * administrator's rights, so each case names just what differs.
 */
function hostOf(
  changes: Partial<Record<'signedIn' | 'ended' | 'update' | 'onboarded' | 'admin', boolean>>,
): RedirectHost {
  return {
    isSignedIn: () => changes.signedIn ?? true,
    hasSessionEnded: () => changes.ended ?? false,
    isAdministrator: () => changes.admin ?? false,
    isOnboardingComplete: async () => changes.onboarded ?? true,
    needsUpdate: () => changes.update ?? false,
    signOut: vi.fn(async () => {}),
    signOutReason: null,
  }
}

const redirect = (path: string, host: RedirectHost) =>
  routerRedirect(new URL(path, 'https://orvane.example'), host)

// The cases also fix the order of the checks: with both update and onboarded against the user, the
// update page wins. The reason "a%26b" is read as "a&b" and must be encoded again on its way to
// the login page.
test.each([
  ['a visitor stays on the login page', '/', { signedIn: false }, null],
  ['a visitor is sent to the login page', '/inventory', { signedIn: false }, '/'],
  [
    'whom the server has signed out learns it',
    '/home',
    { signedIn: false, ended: true },
    '/?reason=session_ended',
  ],
  ['the reason travels along', '/home?reason=a%26b', { signedIn: false }, '/?reason=a%26b'],
  ['an outdated application stays on the update page', '/updateApp', { update: true }, null],
  [
    'an outdated application updates first',
    '/home',
    { update: true, onboarded: false },
    '/updateApp?type=app',
  ],
  ['a newcomer stays on the onboarding', '/onboarding', { onboarded: false }, null],
  ['a newcomer answers the first questions', '/', { onboarded: false }, '/onboarding'],
  ['a signed-in user has no business on the login page', '/', {}, '/designers'],
  ['a signed-in user goes anywhere', '/inventory', {}, null],
  ['the tools of administrators are closed to others', '/admin', {}, '/designers'],
  ['administrators open their tools', '/admin', { admin: true }, null],
])('%s', async (_, path, state, expected) => {
  expect(await redirect(path, hostOf(state))).toBe(expected)
})

test.each([
  [new ForcedReauthenticationRequired('too many'), '/?reason=reauth_required_by_version_check'],
  [new Error('broken'), '/?reason=redirect_error'],
])('%s signs the user out, who learns why', async (error, expected) => {
  // Both variables are changed by signOut while the first redirect is waiting for it. isSignedIn
  // is read through a function, so the nested call already sees a visitor.
  let isSignedIn = true
  let anew: Promise<string | null> | undefined
  const host: RedirectHost = {
    ...hostOf({}),
    isSignedIn: () => isSignedIn,
    needsUpdate() {
      throw error
    },
    // The sign-out makes the router start again at once, and only that second answer counts.
    async signOut() {
      isSignedIn = false
      anew = redirect('/home', host)
    },
  }
  expect(await redirect('/home', host)).toBe(expected)
  expect(await anew).toBe(expected)
  // Showing the reason on the login page clears signOutReason. Otherwise the plain "/" below would
  // be redirected to the reason once more.
  expect(await redirect(expected, host)).toBeNull()
  expect(await redirect('/', host)).toBeNull()
})
