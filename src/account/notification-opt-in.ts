import { askForNotifications, notificationPermission } from '../platform/device/notifications'
import { log, logError } from '../platform/log'
import { preference, setPreference } from '../platform/storage/preferences'

/** Set when the browser has asked the user. It asks only once: a refusal can only be undone in its settings. */
const everPromptedKey = 'notif_os_ever_prompted'

/** Whether to show a button that invites the user. False when notifications are already allowed or not supported. */
export const notificationsBlocked = () => ['default', 'denied'].includes(notificationPermission())

export interface OptInHost {
  /** Asks whether the user wants to hear about new patterns. */
  askToEnable(): Promise<boolean>
  /** Explains how to allow notifications after a refusal. */
  explainBlocked(): Promise<void>
  confirmEnabled(): void
}

/** Asks the user before the browser does. Returns whether notifications are on afterwards. */
export async function optInToNotifications(
  host: OptInHost,
  registerDevice: () => Promise<void>,
): Promise<boolean> {
  const before = notificationPermission()
  if (before === 'granted') return true
  if (before === 'unavailable' || (before === 'denied' && preference<boolean>(everPromptedKey))) {
    await host.explainBlocked()
    return false
  }
  if (!(await host.askToEnable())) return false
  const answer = await askForNotifications()
  await setPreference(everPromptedKey, true)
  log(`OS notification prompt result: ${answer}`)
  if (answer !== 'granted') return false
  registerDevice().catch((error) => logError('finalizePostPermissionSetup failed: ', error))
  host.confirmEnabled()
  return true
}
