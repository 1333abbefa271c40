import { type CloudDocuments, FieldChange } from '../cloud'
import { localContent } from './local-content'
import type { LocalDatabase } from './local-database'

/**
 * Adds the public documents that this version brings and the browser's cloud does not hold yet, all at once. They are
 * as new as their arrival, or devices that ask for changes would never hear of them.
 */
export async function addSampleContent(database: LocalDatabase, documents: CloudDocuments): Promise<void> {
  const { samples } = await localContent()
  const { stores } = await database.open()
  if (Number((await stores.get('state', 'samples')) ?? 0) >= samples.version) return
  const records = Object.entries(await samples.load())
  await documents.transaction(async (transaction) => {
    const known = await Promise.all(records.map(([path]) => transaction.get(path)))
    records.forEach(([path, record], index) => {
      if (!known[index].data) transaction.set(path, { ...record, lastUpdated: FieldChange.serverTime })
    })
  })
  await stores.put('state', String(samples.version), 'samples')
}
