import { logError } from '../log'

type WriteProblem = 'disk-full' | 'failed'

const listeners = new Set<(problem: WriteProblem) => void>()

/** Hears of each write that did not reach the disk, whether or not somebody waited for it. */
export function watchFailedWrites(listener: (problem: WriteProblem) => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

export function reportFailedWrite(error: unknown): void {
  logError('A change could not be stored: ', error)
  const problem = (error as Error | null)?.name === 'QuotaExceededError' ? 'disk-full' : 'failed'
  for (const listener of listeners) listener(problem)
}
