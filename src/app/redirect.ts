import { log } from '../platform/log'
import { ForcedReauthenticationRequired } from '../services/version-check'
import { routePaths } from '../ui/navigation'

export interface RedirectHost {
  isSignedIn(): boolean
  /** True when the server has ended the last session. */
  hasSessionEnded(): boolean
  isAdministrator(): boolean
  isOnboardingComplete(): Promise<boolean>
  /** May throw `ForcedReauthenticationRequired`. */
  needsUpdate(): boolean
  signOut(): Promise<void>
  /**
   * The reason for an automatic sign-out, until the login page shows it. It is stored here because the sign-out starts
   * a new navigation, which cancels the one that has caused it.
   */
  signOutReason: string | null
}

const loginPage = routePaths.root

/** Returns the location to redirect to, or null when the navigation may continue. */
export async function routerRedirect(target: URL, host: RedirectHost): Promise<string | null> {
  const wasSignedIn = host.isSignedIn()
  try {
    return await findRedirect(target, host)
  } catch (error) {
    log(`Error during redirection logic: ${error instanceof Error ? error.stack : error}`)
    const reason = 'redirect_error'
    if (wasSignedIn) await signOutQuietly(host, reason)
    return loginPageWith(reason)
  }
}

async function findRedirect(target: URL, host: RedirectHost): Promise<string | null> {
  const path = target.pathname
  const onboardingComplete = await host.isOnboardingComplete()
  log(
    `Router Redirect: Auth State: ${host.isSignedIn()}, OnboardingComplete: ${onboardingComplete}, Current Location: ${path}`,
  )

  if (!host.isSignedIn()) {
    const shownReason = target.searchParams.get('reason')
    const reason = shownReason ?? host.signOutReason ?? (host.hasSessionEnded() ? 'session_ended' : null)
    if (path !== loginPage || shownReason !== reason) return loginPageWith(reason)
    host.signOutReason = null
    return null
  }

  try {
    if (host.needsUpdate()) return path === routePaths.updateApp ? null : `${routePaths.updateApp}?type=app`
  } catch (error) {
    if (!(error instanceof ForcedReauthenticationRequired)) throw error
    log(`Router Redirect: Caught ForcedReauthenticationRequired - ${error.message}. Signing out user.`)
    const reason = 'reauth_required_by_version_check'
    await signOut(host, reason)
    return loginPageWith(reason)
  }

  if (!onboardingComplete) return path === routePaths.onboarding ? null : routePaths.onboarding
  if (path === loginPage) return routePaths['/designers']
  if (path === routePaths.admin && !host.isAdministrator()) return routePaths['/designers']
  return null
}

const loginPageWith = (reason: string | null) =>
  reason === null ? loginPage : `${loginPage}?reason=${encodeURIComponent(reason)}`

function signOut(host: RedirectHost, reason: string): Promise<void> {
  host.signOutReason = reason
  return host.signOut()
}

async function signOutQuietly(host: RedirectHost, reason: string): Promise<void> {
  try {
    await signOut(host, reason)
  } catch (error) {
    log(`Error during sign out in redirect catch block: ${error}`)
  }
}
