import { isOnline } from '../device/connection'
import { CloudError } from './cloud-error'

/** Longer than this nobody waits for a write, in seconds. Without a connection only a cloud in this browser answers. */
export const writeTimeoutSeconds = () => (isOnline() ? 10 : 1)

/** The answer, or 'late' when it takes longer. An offline write settles only when the connection returns. */
export async function withDeadline<T>(promise: Promise<T>, seconds: number): Promise<T | 'late'> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>((resolve) => {
    timer = setTimeout(() => resolve('late'), seconds * 1000)
  })
  try {
    return await Promise.race([promise, late])
  } finally {
    clearTimeout(timer)
    promise.catch(() => {}) // a failure after the deadline is nobody's to handle
  }
}

/** The same for whoever can do nothing without an answer. */
export async function answerInTime<T>(promise: Promise<T>, seconds: number): Promise<T> {
  const answer = await withDeadline(promise, seconds)
  if (answer === 'late') throw new CloudError('deadline-exceeded', 'The cloud does not answer.')
  return answer as T
}
