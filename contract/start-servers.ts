import type { TestProject } from 'vitest/node'
import type { TestServers } from '../src/platform/cloud/firebase/firebase-cloud'
import { startDocumentServer } from './documents/document-server'
import { startFunctionServer } from './function-server'
import { startImageModelServer } from './image-model-server'

declare module 'vitest' {
  interface ProvidedContext {
    cloudServers: TestServers
  }
}

/** What answers the Firebase SDK in tests. Accounts and files are there when `npm run contract` started them. */
export default async function startServers(project: TestProject) {
  project.provide('cloudServers', {
    documents: await startDocumentServer(),
    functions: await startFunctionServer(),
    imageModel: await startImageModelServer(),
    accounts: process.env.ORVANE_ACCOUNT_SERVER,
    files: process.env.ORVANE_FILE_SERVER,
  })
}
