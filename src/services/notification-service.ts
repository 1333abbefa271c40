import type { PushMessage } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { notify, onNotificationOpened } from '../platform/device/notifications'
import { log } from '../platform/log'
import { showMessage } from '../ui/messages/messages'

/** Called at start-up. Handles push messages that arrive while the application is open, and taps on earlier ones. */
export function startNotifications(): void {
  cloud().messages.onForegroundMessage((message) => {
    const { title, body } = message
    log(`Foreground message received: ${title ?? ''}`)
    if (title !== null || body !== null) void notify({ title: title ?? 'Orvane', body: body ?? '' })
    showInApplication(message)
  })
  onNotificationOpened((message) => {
    log('App opened by notification')
    showInApplication(message)
  })
}

/** Shows only messages with a type, which the server sends for the application. */
function showInApplication({ title, data }: PushMessage): void {
  if ('type' in data) showMessage(title ?? 'New notification')
}
