import type { LocalContent } from '../platform/cloud/local/local-content'
import { sharingFunctions } from './sharing/server/sharing-functions'

/** What the cloud in the browser has to offer: gifts between its users, and designers to look at. */
export const localContent: LocalContent = {
  functions: sharingFunctions,
  samples: {
    version: 2,
    load: async () => (await import('./samples/sample-content')).sampleDocuments(),
  },
}
