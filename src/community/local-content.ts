import type { LocalContent } from '../platform/cloud/local/local-content'
import { sharingFunctions } from './sharing/server/sharing-functions'

/** The content of the cloud in the browser: gifts between its users, and sample designers. */
export const localContent: LocalContent = {
  functions: sharingFunctions,
  samples: {
    version: 2,
    load: async () => (await import('./samples/sample-content')).sampleDocuments(),
  },
}
