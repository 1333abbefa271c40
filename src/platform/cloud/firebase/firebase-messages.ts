/*
 * Connects Firebase's push messages to the app. Both the token and the foreground messages go
 * through `withMessaging`, which loads the SDK on demand and gives null where the browser does not
 * support it. The last token is remembered here, because a refresh is noticed by comparing it with
 * the next one that is asked for.
 */
import type { FirebaseApp } from 'firebase/app'
import type { MessagePayload, Messaging } from 'firebase/messaging'
import type { CloudFunctions, CloudMessages, PushMessage } from '../cloud'
import { withCloudErrors } from './firebase-error'

export function firebaseMessages(
  app: FirebaseApp,
  publicKey: string,
  functions: CloudFunctions,
): CloudMessages {
  const refreshListeners = new Set<(token: string) => void>()
  let lastToken: string | null = null

  async function withMessaging<T>(
    use: (sdk: typeof import('firebase/messaging'), messaging: Messaging) => T,
  ) {
    const sdk = await import('firebase/messaging')
    return (await sdk.isSupported()) ? use(sdk, sdk.getMessaging(app)) : null
  }

  async function token(): Promise<string | null> {
    // Without permission, the SDK would prompt the user.
    if (!('Notification' in globalThis) || Notification.permission !== 'granted') return null
    const serviceWorkerRegistration = await navigator.serviceWorker.getRegistration()
    if (!serviceWorkerRegistration) return null
    const options = { vapidKey: publicKey || undefined, serviceWorkerRegistration }
    const found = await withMessaging((sdk, messaging) =>
      withCloudErrors(() => sdk.getToken(messaging, options)),
    )
    // The first token is not a refresh, because there is nothing to compare it with. If "a" was
    // found before and now "b", the listeners get "b". A null in between resets the comparison.
    if (found && lastToken && found !== lastToken) for (const listener of refreshListeners) listener(found)
    lastToken = found
    return found
  }

  return {
    token,

    onTokenRefresh(listener) {
      refreshListeners.add(listener)
      return () => refreshListeners.delete(listener)
    },

    onForegroundMessage(listener) {
      // The SDK may still be loading when the caller stops listening, so stopping waits for this
      // promise. It holds null in an unsupported browser.
      const stop = withMessaging((sdk, messaging) =>
        sdk.onMessage(messaging, (payload) => listener(toMessage(payload))),
      )
      return () => void stop.then((stopListening) => stopListening?.())
    },

    /** A browser cannot subscribe itself to a topic. A cloud function does it, where one is deployed. */
    async subscribe(topic) {
      const subscriber = await token()
      if (subscriber) await functions.call('subscribeToTopic', { token: subscriber, topic })
    },
  }
}

function toMessage({ notification, data }: MessagePayload): PushMessage {
  return { title: notification?.title ?? null, body: notification?.body ?? null, data: data ?? {} }
}
