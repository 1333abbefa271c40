import { log } from '../platform/log'
import { ForcedReauthenticationRequired } from '../services/version-check'
import { routePaths } from '../ui/navigation'

export interface RedirectHost {
  isSignedIn(): boolean
  isAdministrator(): boolean
  isOnboardingComplete(): Promise<boolean>
  /** May fail with `ForcedReauthenticationRequired`. */
  needsUpdate(): Promise<boolean>
  signOut(): Promise<void>
}

const loginPage = routePaths.root

/** Where a navigation may not go as asked, the location to go to instead; else null. */
export async function routerRedirect(target: URL, host: RedirectHost): Promise<string | null> {
  const wasSignedIn = host.isSignedIn()
  try {
    return await decide(target, host)
  } catch (error) {
    log(`Error during redirection logic: ${error instanceof Error ? error.stack : error}`)
    if (wasSignedIn) await signOutQuietly(host)
    return `${loginPage}?reason=redirect_error`
  }
}

async function decide(target: URL, host: RedirectHost): Promise<string | null> {
  const path = target.pathname
  const onboardingComplete = await host.isOnboardingComplete()
  log(
    `Router Redirect: Auth State: ${host.isSignedIn()}, OnboardingComplete: ${onboardingComplete}, Current Location: ${path}`,
  )

  if (!host.isSignedIn()) {
    if (path === loginPage) return null
    const reason = target.searchParams.get('reason')
    return reason === null ? loginPage : `${loginPage}?reason=${encodeURIComponent(reason)}`
  }

  try {
    if (await host.needsUpdate())
      return path === routePaths.updateApp ? null : `${routePaths.updateApp}?type=app`
  } catch (error) {
    if (!(error instanceof ForcedReauthenticationRequired)) throw error
    log(`Router Redirect: Caught ForcedReauthenticationRequired - ${error.message}. Signing out user.`)
    await host.signOut()
    return `${loginPage}?reason=reauth_required_by_version_check`
  }

  if (!onboardingComplete) return path === routePaths.onboarding ? null : routePaths.onboarding
  if (path === loginPage) return routePaths['/designers']
  if (path === routePaths.admin && !host.isAdministrator()) return routePaths['/designers']
  return null
}

async function signOutQuietly(host: RedirectHost): Promise<void> {
  try {
    await host.signOut()
  } catch (error) {
    log(`Error during sign out in redirect catch block: ${error}`)
  }
}
