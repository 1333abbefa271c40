import type { CloudDocuments, CloudFunctions, CloudRecord } from '../cloud'
import { CloudError } from '../cloud-error'

/** What a server does for whoever asks. It sees the documents of everybody. */
type LocalFunction = (
  input: CloudRecord,
  caller: { readonly uid: string | null },
  documents: CloudDocuments,
) => Promise<CloudRecord>

const functions: Readonly<Record<string, LocalFunction>> = {}

export function localFunctions(documents: CloudDocuments, currentUid: () => string | null): CloudFunctions {
  return {
    async call(name, input) {
      if (!Object.hasOwn(functions, name)) throw new CloudError('not-found', `There is no function ${name}.`)
      return functions[name](input, { uid: currentUid() }, documents)
    },
  }
}
