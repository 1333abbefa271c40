import { cloud } from '../platform/cloud/current-cloud'
import { isSignedIn } from '../platform/cloud/session'
import { appVersion, deployment } from '../platform/deployment'
import { isNewVisit } from '../platform/device/page-life'
import { log, logError } from '../platform/log'
import { readSecureEntry, writeSecureEntry } from '../platform/storage/secure-storage'
import { readRemoteConfigString } from './remote-config'

/** Too many starts in a row had no answer from the server: now that it can be reached, the user signs in again. */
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

/** When the operators' values have arrived. Until then nobody is signed out: they could not get in again. */
export async function noteVersionAnswer(): Promise<void> {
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
 * Whether this version is too old to go on with. Fails with `ForcedReauthenticationRequired`, once, when that could not
 * be found out for too long.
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

/** -1, 0 or 1. A piece that is missing or no number counts as 0. */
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

/** Where the user gets the new version when nobody has named another place. */
export function usualUpdateUrl(kind: UpdateKind): string {
  return kind === 'launcher' ? deployment.webSite : deployment.storePage
}

export async function resolveUpdateUrl(kind: UpdateKind): Promise<string> {
  const usual = usualUpdateUrl(kind)
  if (kind === 'launcher') return webAddressOr(usual, launcherUpdateUrl())
  try {
    const [page] = await cloud().documents.query({ collection: 'updateApp' }, 'server')
    return webAddressOr(usual, page?.data?.appURL)
  } catch (error) {
    logError('The address of the new version is unknown, opening the store page: ', error)
    return usual
  }
}

function webAddressOr(otherwise: string, address: unknown): string {
  const text = typeof address === 'string' ? address.trim() : ''
  return text.startsWith('http') ? text : otherwise
}
