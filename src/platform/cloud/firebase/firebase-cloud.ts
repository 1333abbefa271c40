/*
 * Assembles the cloud from one Firebase app, around which each service is built. Accounts are
 * awaited, so opening takes as long as their start-up does, while the documents are imported with
 * the first request for one. Messages also receive the functions service.
 */
import { initializeApp } from 'firebase/app'
import type { deployment } from '../../deployment'
import type { Cloud } from '../cloud'
import { documentsOnDemand } from './documents-on-demand'
import { firebaseAccounts } from './firebase-accounts'
import { firebaseEvents } from './firebase-events'
import { firebaseFiles } from './firebase-files'
import { firebaseFunctions } from './firebase-functions'
import { firebaseImageModel } from './firebase-image-model'
import { firebaseMessages } from './firebase-messages'
import { firebaseRemoteValues } from './firebase-remote-values'

/** Addresses of servers that replace Google's during tests. */
export interface TestServers {
  /**
   * Each address is optional by itself, so a test can replace some services and leave the others
   * as they are.
   */
  readonly accounts?: string
  readonly documents?: string
  readonly files?: string
  readonly functions?: string
  readonly imageModel?: string
}

export async function openFirebaseCloud(
  project: typeof deployment.cloudProject,
  testServers: TestServers = {},
): Promise<Cloud> {
  // Takes the messaging key out of the app's options, since only the messages need it.
  const { messagingPublicKey, ...options } = project
  const app = initializeApp(options)
  const functions = firebaseFunctions(app, testServers.functions)
  return {
    accounts: await firebaseAccounts(app, testServers.accounts),
    documents: documentsOnDemand(async () => {
      // A static import would make Firestore part of the script that every start has to load.
      const { firebaseDocuments } = await import('./firebase-documents')
      return firebaseDocuments(app, testServers.documents)
    }),
    files: firebaseFiles(app, testServers.files),
    functions,
    remoteValues: firebaseRemoteValues(app),
    messages: firebaseMessages(app, messagingPublicKey, functions),
    events: firebaseEvents(app),
    imageModel: firebaseImageModel(app, testServers.imageModel),
  }
}
