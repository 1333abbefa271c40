/** Runs work that two tabs must not do at once. */
export async function oneTabAtATime<T>(
  name: string,
  work: () => Promise<T>,
  signal?: AbortSignal,
): Promise<T> {
  const locks = globalThis.navigator?.locks
  return locks ? await locks.request(name, { signal }, work) : work()
}

/** A page that is loaded again needs a moment to let go. */
const patience = 1000

/** Takes something that one tab alone may have, until the page is closed. False when another tab has it. */
export function claimForThisTab(name: string): Promise<boolean> {
  const locks = globalThis.navigator?.locks
  if (!locks) return Promise.resolve(true)
  return new Promise((resolve) => {
    const keep = () => {
      resolve(true)
      return new Promise<never>(() => {})
    }
    locks.request(name, { signal: AbortSignal.timeout(patience) }, keep).catch(() => resolve(false))
  })
}
