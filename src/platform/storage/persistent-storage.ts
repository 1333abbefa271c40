import { log } from '../log'

/** Asks the browser not to delete the user's data when the device runs out of space. */
export async function keepStoragePersistent(): Promise<void> {
  const storage = globalThis.navigator?.storage
  if (!storage?.persist || (await storage.persisted())) return
  if (!(await storage.persist())) log('The browser may clear what Orvane keeps when the device is full.')
}
