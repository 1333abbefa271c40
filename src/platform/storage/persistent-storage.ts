import { log } from '../log'

/** Asks the browser to keep the user's work even when the device runs out of room. */
export async function keepStoragePersistent(): Promise<void> {
  const storage = globalThis.navigator?.storage
  if (!storage?.persist || (await storage.persisted())) return
  if (!(await storage.persist())) log('The browser may clear what Orvane keeps when the device is full.')
}
