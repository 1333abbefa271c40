import { type CloudDocuments, FieldChange } from '../cloud'
import { localContent } from './local-content'
import type { LocalDatabase } from './local-database'

/**
 * Brings the public documents of this version into the browser's cloud, all at once. Designs are drawn anew; lists and
 * people stay as administrators have left them. All are as new as their arrival, or devices that ask for changes would
 * never hear of them.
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
