import { isRecord } from '../../basics/record-readers'
import type { PushMessage } from '../cloud/cloud'
import { logError } from '../log'

type NotificationPermission = 'granted' | 'denied' | 'default' | 'unavailable'

export const notificationPermission = (): NotificationPermission =>
  'Notification' in globalThis ? Notification.permission : 'unavailable'

/** The browser asks the user at most once. Afterwards only its own settings can change the answer. */
export async function askForNotifications(): Promise<NotificationPermission> {
  return 'Notification' in globalThis ? Notification.requestPermission() : 'unavailable'
}

interface DeviceNotification {
  readonly title: string
  readonly body: string
  /** A newer notification with the same tag replaces this one. */
  readonly tag?: string
  /** Passed to the service worker when the notification is tapped. */
  readonly data?: Readonly<Record<string, string>>
}

/** Shows a notification of the device. Returns false when the user or the browser does not allow it. */
export async function notify({ title, ...details }: DeviceNotification): Promise<boolean> {
  if (notificationPermission() !== 'granted') return false
  const options = { icon: `${import.meta.env.BASE_URL}icons/icon-192.png`, ...details }
  try {
    const registration = await navigator.serviceWorker?.getRegistration()
    // Browsers on phones only show notifications through the service worker.
    if (registration) await registration.showNotification(title, options)
    else new Notification(title, options)
    return true
  } catch (error) {
    logError('A notification could not be shown: ', error)
    return false
  }
}

/** Calls the listener when the user taps a notification that the service worker has shown for a push message. */
export function onNotificationOpened(listener: (message: PushMessage) => void): void {
  globalThis.navigator?.serviceWorker?.addEventListener('message', ({ data }: MessageEvent<unknown>) => {
    const opened = isRecord(data) && data.openedNotification
    if (isRecord(opened)) listener(readPushMessage(opened))
  })
}

export function readPushMessage({ notification, data }: Readonly<Record<string, unknown>>): PushMessage {
  const { title, body } = isRecord(notification) ? notification : {}
  const textOf = (value: unknown) => (typeof value === 'string' ? value : null)
  return {
    title: textOf(title),
    body: textOf(body),
    data: isRecord(data) ? (data as PushMessage['data']) : {},
  }
}
