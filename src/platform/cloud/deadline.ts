import { isOnline } from '../device/connection'
import { CloudError } from './cloud-error'

/** How long to wait for a cloud write, in seconds. Offline, only the local cloud can answer, and it needs no longer. */
export const writeTimeoutSeconds = () => (isOnline() ? 10 : 1)

/** Returns the result, or 'late' when it takes longer. An offline write settles only when the connection returns. */
export async function withDeadline<T>(promise: Promise<T>, seconds: number): Promise<T | 'late'> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>((resolve) => {
    timer = setTimeout(() => resolve('late'), seconds * 1000)
  })
  try {
    return await Promise.race([promise, late])
  } finally {
    clearTimeout(timer)
    promise.catch(() => {}) // nobody handles a failure after the deadline
  }
}

/** Like `withDeadline`, but throws when it takes longer. */
export async function answerInTime<T>(promise: Promise<T>, seconds: number): Promise<T> {
  const answer = await withDeadline(promise, seconds)
  if (answer === 'late') throw new CloudError('deadline-exceeded', 'The cloud does not answer.')
  return answer as T
}
