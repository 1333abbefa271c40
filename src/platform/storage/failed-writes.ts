import { logError } from '../log'

type WriteProblem = 'disk-full' | 'failed'

const listeners = new Set<(problem: WriteProblem) => void>()

/** Calls the listener for each failed write, whether or not its caller waits for it. */
export function watchFailedWrites(listener: (problem: WriteProblem) => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

export function reportFailedWrite(error: unknown): void {
  logError('A change could not be stored: ', error)
  const problem = (error as Error | null)?.name === 'QuotaExceededError' ? 'disk-full' : 'failed'
  for (const listener of listeners) listener(problem)
}
