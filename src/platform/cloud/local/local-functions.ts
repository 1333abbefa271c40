/*
 * Runs cloud functions in the browser, handing each its input, the current user's id and the
 * documents.
 */
import type { CloudDocuments, CloudFunctions } from '../cloud'
import { CloudError } from '../cloud-error'
import { localContent } from './local-content'

export function localFunctions(documents: CloudDocuments, currentUid: () => string | null): CloudFunctions {
  return {
    async call(name, input) {
      const { functions } = await localContent()
      // Looks at own properties only, so an inherited name such as "toString" is not taken for a
      // function.
      if (!Object.hasOwn(functions, name)) throw new CloudError('not-found', `There is no function ${name}.`)
      return functions[name](input, { uid: currentUid() }, documents)
    },
  }
}
