import type { CloudDocument } from './cloud'
import { CloudError } from './cloud-error'

/** Of many documents those that exist. One that is closed to the visitor does not close the others. */
export async function readableOnes(answers: readonly Promise<CloudDocument>[]): Promise<CloudDocument[]> {
  const documents = await Promise.all(answers.map((answer) => answer.catch(noneWhenClosed)))
  return documents.filter((document) => document !== null).filter(({ data }) => data)
}

function noneWhenClosed(error: unknown): null {
  if (error instanceof CloudError && error.code === 'permission-denied') return null
  throw error
}
