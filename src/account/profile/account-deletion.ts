import { readTime } from '../../basics/record-readers'
import { type CloudRecord, CloudTime, FieldChange, type SocialProvider } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { signedInUser } from '../../platform/cloud/session'
import { log } from '../../platform/log'
import { windowWithinTap } from '../sign-in/window-within-tap'
import type { UserProfile } from './user-profile'

/** So long somebody can think better of it. In milliseconds. */
const grace = 30 * 24 * 60 * 60 * 1000

/** The day on which the account will be deleted, if its owner has asked for that. */
export const scheduledDeletion = (profile: UserProfile | null): Date | null =>
  readTime(profile?.record.scheduledDeletionDate, null)

/** Asks the server to delete the account, and answers when it will. */
export async function requestSoftDeletion(): Promise<Date> {
  const now = new Date()
  const scheduled = new Date(now.getTime() + grace)
  await changeRequest({
    deletionRequestedAt: CloudTime.fromDate(now),
    scheduledDeletionDate: CloudTime.fromDate(scheduled),
  })
  log(`Scheduled deletion date: ${scheduled.toISOString()}`)
  return scheduled
}

export const cancelSoftDeletion = () =>
  changeRequest({ deletionRequestedAt: FieldChange.delete, scheduledDeletionDate: FieldChange.delete })

/** In a transaction: a plain write could wait on this device until the date is past. */
async function changeRequest(fields: CloudRecord): Promise<void> {
  const uid = signedInUser()?.uid
  if (!uid) throw new Error('No user is currently signed in.')
  const path = `users/${uid}`
  await cloud().documents.transaction(async (transaction) => {
    if (!(await transaction.get(path)).data) throw new CloudError('not-found', 'The user has no profile.')
    transaction.update(path, fields)
  })
}

/** What is wrong with the proof of who somebody is, or null. Undefined when they turned back. */
export async function confirmIdentity(
  password: string,
  askForTap: (provider: SocialProvider) => Promise<boolean>,
): Promise<string | null | undefined> {
  const user = signedInUser()
  const method = user?.signInMethods.includes('password') ? 'password' : user?.signInMethods[0]
  if (!method || (method === 'password' && (!user?.email || !password)))
    return 'User not found or password empty.'
  try {
    const { accounts } = cloud()
    if (method === 'password') await accounts.confirmPassword(password)
    else
      await windowWithinTap(
        () => accounts.confirmWith(method),
        () => askForTap(method),
      )
    return null
  } catch (error) {
    if (error instanceof CloudError && error.code === 'popup-closed-by-user') return undefined
    return `Failed to re-authenticate: ${error instanceof Error ? error.message : error}`
  }
}
