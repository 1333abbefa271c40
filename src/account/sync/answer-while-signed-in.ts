import { CloudError } from '../../platform/cloud/cloud-error'
import { answerInTime } from '../../platform/cloud/deadline'
import { signedInUser } from '../../platform/cloud/session'

/** For one short answer of the cloud. */
const timeoutSeconds = 30

/** For designs, which can take minutes on a slow connection. */
export const longTimeoutSeconds = 300

/** Throws when the answer takes too long, or when the user has signed out or changed while we waited. */
export async function answerWhileSignedIn<T>(
  uid: string,
  answer: Promise<T>,
  seconds = timeoutSeconds,
): Promise<T> {
  const answered = await answerInTime(answer, seconds)
  if (signedInUser()?.uid !== uid) throw new CloudError('cancelled', 'Somebody else is signed in.')
  return answered
}
