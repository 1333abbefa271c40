/** Runs work that two tabs must not do at once. */
export async function oneTabAtATime<T>(
  name: string,
  work: () => Promise<T>,
  signal?: AbortSignal,
): Promise<T> {
  const locks = globalThis.navigator?.locks
  return locks ? await locks.request(name, { signal }, work) : work()
}

/** Settles when this tab has what one alone may have, until the page is closed. Whoever waits longest is next. */
export function claimForThisTab(name: string): Promise<void> {
  const locks = globalThis.navigator?.locks
  if (!locks) return Promise.resolve()
  return new Promise((resolve) => {
    void locks.request(name, () => {
      resolve()
      return new Promise<never>(() => {})
    })
  })
}
