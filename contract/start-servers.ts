/*
 * Global setup for Vitest: starts one server after another before the tests run and hands their
 * addresses to the tests under the key "cloudServers". Without Firestore the run goes on, and the
 * address for documents is undefined.
 */
import type { TestProject } from 'vitest/node'
import type { TestServers } from '../src/platform/cloud/firebase/firebase-cloud'
import { startFileServer } from './file-server'
import { startFirestore } from './firestore.mjs'
import { startFunctionServer } from './function-server'
import { startImageModelServer } from './image-model-server'

declare module 'vitest' {
  interface ProvidedContext {
    cloudServers: TestServers
  }
}

/** Set by `npm run contract`. */
const accountServer = process.env.FIREBASE_AUTH_EMULATOR_HOST

/** Starts the servers that the Firebase SDK uses in tests. */
export default async function startServers(project: TestProject) {
  const firestore = await startFirestore()
  if (!firestore)
    console.log(
      'Without "gcloud", the questions about documents are asked of the cloud in the browser alone.',
    )
  project.provide('cloudServers', {
    documents: firestore?.address,
    files: await startFileServer(),
    functions: await startFunctionServer(),
    imageModel: await startImageModelServer(),
    accounts: accountServer && `http://${accountServer}`,
  })
  // Vitest calls the returned function after the tests. Without Firestore it is undefined, and
  // there is nothing to stop.
  return firestore?.stop
}
