import { CloudError } from '../../platform/cloud/cloud-error'
import { answerInTime } from '../../platform/cloud/deadline'
import { signedInUser } from '../../platform/cloud/session'

/** For one short answer of the cloud, in seconds. */
const timeoutSeconds = 30

/** For designs, which a slow connection may carry for minutes. */
export const longTimeoutSeconds = 300

/** Who left meanwhile is not served any more. */
export async function answerFor<T>(uid: string, answer: Promise<T>, seconds = timeoutSeconds): Promise<T> {
  const answered = await answerInTime(answer, seconds)
  if (signedInUser()?.uid !== uid) throw new CloudError('cancelled', 'Somebody else is signed in.')
  return answered
}
