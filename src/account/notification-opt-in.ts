import { askForNotifications, notificationPermission } from '../platform/device/notifications'
import { log, logError } from '../platform/log'
import { preference, setPreference } from '../platform/storage/preferences'

/** Set when the browser itself has asked. It does so once: a refusal can only be undone in its settings. */
const everPrompted = 'notif_os_ever_prompted'

/** Whether a button should invite the user. A browser without notifications has none to offer. */
export const notificationsBlocked = () => ['default', 'denied'].includes(notificationPermission())

export interface OptInHost {
  /** "New patterns?" True when the user wants to hear of them. */
  askToEnable(): Promise<boolean>
  /** How notifications are allowed after a refusal. */
  explainBlocked(): Promise<void>
  tellEnabled(): void
}

/** Invites the user before the browser asks. Tells whether notifications are on in the end. */
export async function optInToNotifications(
  host: OptInHost,
  registerDevice: () => Promise<void>,
): Promise<boolean> {
  const before = notificationPermission()
  if (before === 'granted') return true
  if (before === 'unavailable' || (before === 'denied' && preference<boolean>(everPrompted))) {
    await host.explainBlocked()
    return false
  }
  if (!(await host.askToEnable())) return false
  const answer = await askForNotifications()
  await setPreference(everPrompted, true)
  log(`OS notification prompt result: ${answer}`)
  if (answer !== 'granted') return false
  registerDevice().catch((error) => logError('finalizePostPermissionSetup failed: ', error))
  host.tellEnabled()
  return true
}
