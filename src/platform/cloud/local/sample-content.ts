import { type CloudDocuments, FieldChange } from '../cloud'
import { localContent } from './local-content'
import type { LocalDatabase } from './local-database'

/**
 * Adds the public documents of this version to the local cloud, in one transaction. Designs are replaced; collections
 * and designers keep what administrators have changed. All get the current time, because devices only ask for documents
 * that have changed since their last sync.
 */
export async function addSampleContent(database: LocalDatabase, documents: CloudDocuments): Promise<void> {
  const { samples } = await localContent()
  const { stores } = await database.open()
  if (Number((await stores.get('state', 'samples')) ?? 0) >= samples.version) return
  const records = Object.entries(await samples.load())
  await documents.transaction(async (transaction) => {
    const known = await Promise.all(records.map(([path]) => transaction.get(path)))
    records.forEach(([path, record], index) => {
      const isKept = known[index].data !== null && !path.startsWith('designs/')
      transaction.set(
        path,
        { ...(isKept ? {} : record), lastUpdated: FieldChange.serverTime },
        { merge: isKept },
      )
    })
  })
  await stores.put('state', String(samples.version), 'samples')
}
