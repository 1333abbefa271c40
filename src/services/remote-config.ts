import { createStore } from '../basics/store'
import { cloud } from '../platform/cloud/current-cloud'
import { logError } from '../platform/log'
import { remoteConfigDefaults } from './remote-config-defaults'

const fetchTimeoutSeconds = 10

/** True once the operators' values have been fetched after the start. Pages then render again. */
export const remoteValuesFetched = createStore(false)

let currentFetch: Promise<boolean> = Promise.resolve(false)

/**
 * Applies the defaults and starts to fetch the operators' values. Does not wait for them, since the first screen does
 * not need them. Never throws.
 */
export function initRemoteConfig(whenFetched: () => Promise<void>): void {
  try {
    cloud().remoteValues.setDefaults(remoteConfigDefaults)
    currentFetch = fetchValues(whenFetched)
  } catch (error) {
    logError('Remote Config initialization failed: ', error)
  }
}

/** Resolves when the fetch of this start has ended, to true if it succeeded. */
export function remoteConfigFetch(): Promise<boolean> {
  return currentFetch
}

async function fetchValues(whenFetched: () => Promise<void>): Promise<boolean> {
  try {
    await cloud().remoteValues.fetchAndActivate(fetchTimeoutSeconds)
    remoteValuesFetched.setState(true)
    await whenFetched()
    return true
  } catch (error) {
    logError('Remote Config fetch failed: ', error)
    return false
  }
}

/** Unknown keys return "", false and 0. */
export const readRemoteConfigString = (key: string): string => cloud().remoteValues.text(key)
export const readRemoteConfigFlag = (key: string): boolean => cloud().remoteValues.flag(key)
export const readRemoteConfigInteger = (key: string): number => cloud().remoteValues.whole(key)
