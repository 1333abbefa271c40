import { readTime } from '../../basics/record-readers'
import { type CloudRecord, CloudTime, FieldChange, type SocialProvider } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { signedInUser } from '../../platform/cloud/session'
import { log } from '../../platform/log'
import { openSignInWindow } from '../sign-in/open-sign-in-window'
import type { UserProfile } from './user-profile'

/** During this time the user can cancel the deletion. */
const gracePeriodMs = 30 * 24 * 60 * 60 * 1000

/** The date when the account will be deleted. Null when its owner has not requested that. */
export const scheduledDeletion = (profile: UserProfile | null): Date | null =>
  readTime(profile?.record.scheduledDeletionDate, null)

/** Requests the deletion of the account. Returns its date. */
export async function requestSoftDeletion(): Promise<Date> {
  const now = new Date()
  const scheduled = new Date(now.getTime() + gracePeriodMs)
  await updateDeletionFields({
    deletionRequestedAt: CloudTime.fromDate(now),
    scheduledDeletionDate: CloudTime.fromDate(scheduled),
  })
  log(`Scheduled deletion date: ${scheduled.toISOString()}`)
  return scheduled
}

export const cancelSoftDeletion = () =>
  updateDeletionFields({ deletionRequestedAt: FieldChange.delete, scheduledDeletionDate: FieldChange.delete })

/** Uses a transaction: a plain write could be queued on this device until the date has passed. */
async function updateDeletionFields(fields: CloudRecord): Promise<void> {
  const uid = signedInUser()?.uid
  if (!uid) throw new Error('No user is currently signed in.')
  const path = `users/${uid}`
  await cloud().documents.transaction(async (transaction) => {
    if (!(await transaction.get(path)).data) throw new CloudError('not-found', 'The user has no profile.')
    transaction.update(path, fields)
  })
}

/**
 * Checks the password, or asks the provider to confirm the user. Returns null on success, an error text on failure, and
 * undefined when the user cancelled.
 */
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
      await openSignInWindow(
        () => accounts.confirmWith(method),
        () => askForTap(method),
      )
    return null
  } catch (error) {
    if (error instanceof CloudError && error.code === 'popup-closed-by-user') return undefined
    return `Failed to re-authenticate: ${error instanceof Error ? error.message : error}`
  }
}
