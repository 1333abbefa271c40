import { log } from '../platform/log'
import { ForcedReauthenticationRequired } from '../services/version-check'
import { routePaths } from '../ui/navigation'

export interface RedirectHost {
  isSignedIn(): boolean
  /** Whether the server has ended the last sign-in. */
  hasSessionEnded(): boolean
  isAdministrator(): boolean
  isOnboardingComplete(): Promise<boolean>
  /** May fail with `ForcedReauthenticationRequired`. */
  needsUpdate(): boolean
  signOut(): Promise<void>
  /**
   * Why the user was signed out here, until the login page says it. Each sign-out starts a new decision, which breaks off
   * the one that it came from.
   */
  whyLeft: string | null
}

const loginPage = routePaths.root

/** Where a navigation may not go as asked, the location to go to instead; else null. */
export async function routerRedirect(target: URL, host: RedirectHost): Promise<string | null> {
  const wasSignedIn = host.isSignedIn()
  try {
    return await decide(target, host)
  } catch (error) {
    log(`Error during redirection logic: ${error instanceof Error ? error.stack : error}`)
    const reason = 'redirect_error'
    if (wasSignedIn) await signOutQuietly(host, reason)
    return loginPageWith(reason)
  }
}

async function decide(target: URL, host: RedirectHost): Promise<string | null> {
  const path = target.pathname
  const onboardingComplete = await host.isOnboardingComplete()
  log(
    `Router Redirect: Auth State: ${host.isSignedIn()}, OnboardingComplete: ${onboardingComplete}, Current Location: ${path}`,
  )

  if (!host.isSignedIn()) {
    const told = target.searchParams.get('reason')
    const reason = told ?? host.whyLeft ?? (host.hasSessionEnded() ? 'session_ended' : null)
    if (path !== loginPage || told !== reason) return loginPageWith(reason)
    host.whyLeft = null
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
  host.whyLeft = reason
  return host.signOut()
}

async function signOutQuietly(host: RedirectHost, reason: string): Promise<void> {
  try {
    await signOut(host, reason)
  } catch (error) {
    log(`Error during sign out in redirect catch block: ${error}`)
  }
}
