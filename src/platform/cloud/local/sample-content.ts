import type { CloudDocuments } from '../cloud'
import { localContent } from './local-content'
import type { LocalDatabase } from './local-database'

/** Adds the public documents that this version brings and the browser's cloud does not hold yet, all at once. */
export async function addSampleContent(database: LocalDatabase, documents: CloudDocuments): Promise<void> {
  const { samples } = await localContent()
  const { stores } = await database.open()
  if (Number((await stores.get('state', 'samples')) ?? 0) >= samples.version) return
  const records = Object.entries(await samples.load())
  await documents.transaction(async (transaction) => {
    const known = await Promise.all(records.map(([path]) => transaction.get(path)))
    records.forEach(([path, record], index) => {
      if (!known[index].data) transaction.set(path, record)
    })
  })
  await stores.put('state', String(samples.version), 'samples')
}

const sampled = ['designers', 'collections', 'brandOffers']

/** Whoever lists public documents on a first visit waits until they are there. */
export function withSamples(documents: CloudDocuments, added: Promise<void>): CloudDocuments {
  const wait = async (collection: string) => {
    if (sampled.includes(collection)) await added
  }
  return {
    ...documents,
    async query(query, source) {
      await wait(query.collection)
      return documents.query(query, source)
    },
    async count(query) {
      await wait(query.collection)
      return documents.count(query)
    },
  }
}
