import { cloud } from '../platform/cloud/current-cloud'
import { isSignedIn } from '../platform/cloud/session'
import { appVersion, deployment } from '../platform/deployment'
import { isNewVisit } from '../platform/device/page-life'
import { log, logError } from '../platform/log'
import { readSecureEntry, writeSecureEntry } from '../platform/storage/secure-storage'
import { readRemoteConfigString } from './remote-config'

/**
 * Thrown when too many starts in a row could not check the version; now that the server answers, the user has to sign
 * in again.
 */
export class ForcedReauthenticationRequired extends Error {}

const counterEntry = 'version_check_launch_counter'
const allowedLaunches = 10

export async function incrementLaunchCounter(): Promise<void> {
  if (!isNewVisit()) return
  const launches = (await launchesSinceCheck()) + 1
  await writeSecureEntry(counterEntry, String(launches))
  log(`App launch counter: ${launches}`)
}

export function resetLaunchCounter(): Promise<void> {
  return writeSecureEntry(counterEntry, '0')
}

let mustSignInAgain = false

/**
 * Called when the operators' values have been fetched. Users are not signed out earlier, because they could not sign in
 * again without a connection.
 */
export async function recordVersionCheck(): Promise<void> {
  const launches = await launchesSinceCheck()
  mustSignInAgain = launches > allowedLaunches && isSignedIn()
  if (mustSignInAgain)
    log(`Forcing re-authentication: ${launches} launches without successful check (max ${allowedLaunches}).`)
  else await resetLaunchCounter()
}

async function launchesSinceCheck(): Promise<number> {
  return Number.parseInt((await readSecureEntry(counterEntry)) ?? '', 10) || 0
}

/**
 * Whether this version must be updated before the user can go on. Throws `ForcedReauthenticationRequired` once after
 * too many starts without a check.
 */
export function checkAppVersion(): boolean {
  if (!isSignedIn()) return false
  if (mustSignInAgain) {
    mustSignInAgain = false
    throw new ForcedReauthenticationRequired('Please log in again to verify app version.')
  }
  try {
    const required = requiredAppVersion()
    const needsUpdate = compareVersions(appVersion, required) < 0
    log(`Remote Config min required: ${required}, Current: ${appVersion}, Update needed: ${needsUpdate}`)
    return needsUpdate
  } catch (error) {
    logError('Version check with Remote Config error: ', error)
    return false
  }
}

/** Returns -1, 0 or 1. Parts that are missing or no number count as 0. */
export function compareVersions(a: string, b: string): number {
  const [ours, theirs] = [a, b].map((version) => version.split(/[.\-+]/).map(wholeNumber))
  for (let at = 0; at < Math.max(ours.length, theirs.length); at += 1) {
    const difference = (ours[at] ?? 0) - (theirs[at] ?? 0)
    if (difference !== 0) return Math.sign(difference)
  }
  return 0
}

const wholeNumber = (piece: string) => (/^\s*[+-]?\d+\s*$/.test(piece) ? Number(piece) : 0)

const requiredAppVersion = () => readRemoteConfigString('required_app_version').trim()
const launcherUpdateUrl = () => readRemoteConfigString('launcher_update_url').trim()

export type UpdateKind = 'app' | 'launcher'

/** The download page if the server names no other one. */
export function defaultUpdateUrl(kind: UpdateKind): string {
  return kind === 'launcher' ? deployment.webSite : deployment.storePage
}

export async function resolveUpdateUrl(kind: UpdateKind): Promise<string> {
  const defaultUrl = defaultUpdateUrl(kind)
  if (kind === 'launcher') return webAddressOr(defaultUrl, launcherUpdateUrl())
  try {
    const [page] = await cloud().documents.query({ collection: 'updateApp' }, 'server')
    return webAddressOr(defaultUrl, page?.data?.appURL)
  } catch (error) {
    logError('The address of the new version is unknown, opening the store page: ', error)
    return defaultUrl
  }
}

function webAddressOr(fallback: string, address: unknown): string {
  const text = typeof address === 'string' ? address.trim() : ''
  return text.startsWith('http') ? text : fallback
}
