/** Runs the work while no other tab runs work with the same name. */
export async function oneTabAtATime<T>(
  name: string,
  work: () => Promise<T>,
  signal?: AbortSignal,
): Promise<T> {
  const locks = globalThis.navigator?.locks
  return locks ? await locks.request(name, { signal }, work) : work()
}
