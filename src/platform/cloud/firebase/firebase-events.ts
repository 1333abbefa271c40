/*
 * Reports usage to Firebase Analytics, whose SDK is imported with the first report. Every report
 * goes through `withAnalytics`, which quietly drops it where the browser does not support
 * analytics.
 */
import type { FirebaseApp } from 'firebase/app'
import type { UsageEvents } from '../cloud'

export function firebaseEvents(app: FirebaseApp): UsageEvents {
  async function withAnalytics(
    use: (
      sdk: typeof import('firebase/analytics'),
      analytics: import('firebase/analytics').Analytics,
    ) => void,
  ) {
    const sdk = await import('firebase/analytics')
    // The check comes first because analytics needs browser features, such as IndexedDB, that may
    // be unavailable.
    if (await sdk.isSupported()) use(sdk, sdk.getAnalytics(app))
  }
  return {
    log: (name, parameters) =>
      withAnalytics((sdk, analytics) => sdk.logEvent(analytics, name, { ...parameters })),
    setUserId: (uid) => withAnalytics((sdk, analytics) => sdk.setUserId(analytics, uid)),
    setUserProperty: (name, value) =>
      withAnalytics((sdk, analytics) => sdk.setUserProperties(analytics, { [name]: value })),
  }
}
