import { createStore } from '../basics/store'
import { cloud } from '../platform/cloud/current-cloud'
import { logError } from '../platform/log'
import { remoteConfigDefaults } from './remote-config-defaults'

const longestFetchSeconds = 10

/** Whether the operators' values of this start are in force: a page that was there before is then drawn anew. */
export const remoteValuesInForce = createStore(false)

let arrival: Promise<boolean> = Promise.resolve(false)

/**
 * Puts the defaults in force and asks for the operators' values, without waiting for them: the first screen
 * does not need them. Never fails.
 */
export function initRemoteConfig(whenFetched: () => Promise<void>): void {
  try {
    cloud().remoteValues.setDefaults(remoteConfigDefaults)
    arrival = fetchValues(whenFetched)
  } catch (error) {
    logError('Remote Config initialization failed: ', error)
  }
}

/** Settles when this start's fetch has ended: true when the values are the operators' present ones. */
export function remoteConfigArrival(): Promise<boolean> {
  return arrival
}

async function fetchValues(whenFetched: () => Promise<void>): Promise<boolean> {
  try {
    await cloud().remoteValues.fetchAndActivate(longestFetchSeconds)
    remoteValuesInForce.setState(true)
    await whenFetched()
    return true
  } catch (error) {
    logError('Remote Config fetch failed: ', error)
    return false
  }
}

/** Unknown keys give "", false and 0. */
export const readRemoteConfigString = (key: string): string => cloud().remoteValues.text(key)
export const readRemoteConfigFlag = (key: string): boolean => cloud().remoteValues.flag(key)
export const readRemoteConfigInteger = (key: string): number => cloud().remoteValues.whole(key)
