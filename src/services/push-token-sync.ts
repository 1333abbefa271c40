import { isRecord, readTime, type StoredRecord } from '../basics/record-readers'
import { FieldChange } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { currentDeviceModel } from '../platform/device/device-information'
import { log, logError } from '../platform/log'

/** Browsers often get new tokens, while a person has few devices. */
const maxTokens = 5

/** After a sign-in: registers this device for push messages. A failing step does not stop the others. */
export async function registerForMessages(uid: string): Promise<void> {
  await syncTokenForUser(uid)
  listenForTokenRefresh(uid)
  try {
    for (const topic of ['updates', 'new_features']) await cloud().messages.subscribe(topic)
  } catch (error) {
    logError('FirebaseAuthNotifier: Topic subscription failed: ', error)
  }
}

function listenForTokenRefresh(uid: string): void {
  cloud().messages.onTokenRefresh(() => void syncTokenForUser(uid))
}

/** Writes this device's push token to the user's profile, if there is one. Never throws. */
export async function syncTokenForUser(uid: string): Promise<void> {
  try {
    const token = await cloud().messages.token()
    if (!token) return
    const entry = {
      token,
      platform: 'android', // the only value that the server knows
      deviceModel: currentDeviceModel() ?? 'Unknown Device',
      lastUpdated: FieldChange.serverTime,
      active: true,
    }
    const path = `users/${uid}`
    const tokenCount = await cloud().documents.transaction(async (transaction) => {
      const stored = (await transaction.get(path)).data?.fcmTokens ?? {}
      if (!isRecord(stored)) throw new Error('The stored tokens cannot be read.')
      const fcmTokens = newestTokens({ ...stored, [token]: entry })
      transaction.set(path, { fcmTokens }, { merge: 'whole fields' })
      return Object.keys(fcmTokens).length
    })
    log(`FCM token synced to Firestore for user: ${uid} (kept ${tokenCount} tokens)`)
  } catch (error) {
    logError('Failed to sync FCM token to Firestore: ', error)
  }
}

/** An entry without a time was written just now. */
function newestTokens(tokens: StoredRecord): StoredRecord {
  const timeOf = (entry: unknown) =>
    readTime(isRecord(entry) && entry.lastUpdated, null)?.getTime() ?? Infinity
  const sorted = Object.entries(tokens).sort(([, one], [, other]) => {
    const [here, there] = [timeOf(one), timeOf(other)]
    return here === there ? 0 : there - here
  })
  return Object.fromEntries(sorted.slice(0, maxTokens))
}
