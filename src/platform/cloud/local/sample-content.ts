import type { CloudDocuments, CloudRecord } from '../cloud'

/** Public documents that every local cloud holds from its first day, by path. */
const samples: Readonly<Record<string, CloudRecord>> = {}

export async function addSampleContent(documents: CloudDocuments): Promise<void> {
  for (const [path, record] of Object.entries(samples))
    if (!(await documents.get(path)).data) await documents.set(path, record)
}
