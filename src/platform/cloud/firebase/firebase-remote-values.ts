/*
 * Reads remote values through Firebase Remote Config. Until fetched values are activated, the
 * getters answer from the defaults, so these should be set first.
 */
import type { FirebaseApp } from 'firebase/app'
import { fetchAndActivate, getBoolean, getNumber, getRemoteConfig, getString } from 'firebase/remote-config'
import type { RemoteValues } from '../cloud'
import { ConnectionLost } from '../cloud-error'
import { withDeadline } from '../deadline'
import { withCloudErrors } from './firebase-error'

export function firebaseRemoteValues(app: FirebaseApp): RemoteValues {
  const values = getRemoteConfig(app)
  return {
    setDefaults(defaults) {
      values.defaultConfig = { ...defaults }
    },
    async fetchAndActivate(timeoutSeconds) {
      // The SDK reads these settings when it fetches, so they are set before. An interval of 0
      // keeps it from answering with values cached earlier.
      values.settings = { fetchTimeoutMillis: timeoutSeconds * 1000, minimumFetchIntervalMillis: 0 }
      // The SDK's own timeout only covers the last of its requests.
      if (
        (await withDeadline(
          withCloudErrors(() => fetchAndActivate(values)),
          timeoutSeconds,
        )) === 'late'
      )
        throw new ConnectionLost()
    },
    text: (key) => getString(values, key),
    flag: (key) => getBoolean(values, key),
    whole: (key) => getNumber(values, key),
  }
}
