/*
 * Waits for many document reads and keeps the usable ones in their order.
 */
import type { CloudDocument } from './cloud'
import { CloudError } from './cloud-error'

/** Returns the documents that exist and that the visitor may read. */
export async function readableDocuments(
  answers: readonly Promise<CloudDocument>[],
): Promise<CloudDocument[]> {
  // Each answer gets its own handler, so a refusal costs one document. Other errors still fail the
  // whole call.
  const documents = await Promise.all(answers.map((answer) => answer.catch(nullWhenForbidden)))
  return documents.filter((document) => document !== null).filter(({ data }) => data)
}

function nullWhenForbidden(error: unknown): null {
  if (error instanceof CloudError && error.code === 'permission-denied') return null
  throw error
}
