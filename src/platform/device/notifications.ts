import { isRecord } from '../../basics/record-readers'
import type { PushMessage } from '../cloud/cloud'
import { logError } from '../log'

type NotificationPermission = 'granted' | 'denied' | 'default' | 'unavailable'

export const notificationPermission = (): NotificationPermission =>
  'Notification' in globalThis ? Notification.permission : 'unavailable'

/** The browser asks at most once: afterwards only its own settings can change the answer. */
export async function askForNotifications(): Promise<NotificationPermission> {
  return 'Notification' in globalThis ? Notification.requestPermission() : 'unavailable'
}

interface DeviceNotification {
  readonly title: string
  readonly body: string
  /** A newer one with the same tag takes its place. */
  readonly tag?: string
  /** Comes back with the tap. */
  readonly data?: Readonly<Record<string, string>>
}

/** Shows a notification of the device. False where the user or the browser does not allow it. */
export async function notify({ title, ...details }: DeviceNotification): Promise<boolean> {
  if (notificationPermission() !== 'granted') return false
  const options = { icon: `${import.meta.env.BASE_URL}icons/icon-192.png`, ...details }
  try {
    const registration = await navigator.serviceWorker?.getRegistration()
    // Phones know notifications only through the service worker.
    if (registration) await registration.showNotification(title, options)
    else new Notification(title, options)
    return true
  } catch (error) {
    logError('A notification could not be shown: ', error)
    return false
  }
}

/** Hears of taps on notifications that the server sent while nobody was looking. */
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
