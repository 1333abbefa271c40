/*
 * Assembles the local cloud from its parts, all on one database. Documents are opened twice: once
 * with the rights of the signed-in visitor, for the app, and once with those of the server, for
 * sample content and cloud functions. Services that need a Firebase project either do nothing or
 * reject with 'unavailable'.
 */
import { deployment } from '../../deployment'
import { logError } from '../../log'
import type { Cloud } from '../cloud'
import { CloudError } from '../cloud-error'
import type { Visitor } from './access-rules'
import { localAccounts } from './local-accounts'
import { localDatabase } from './local-database'
import { localDocuments } from './local-documents'
import { localFiles } from './local-files'
import { localFunctions } from './local-functions'
import { localRemoteValues } from './local-remote-values'
import { addSampleContent } from './sample-content'

const unavailable = (what: string) => new CloudError('unavailable', `${what} needs a Firebase project.`)

/** A complete cloud inside this browser. It is stored on the device and shared by all tabs. */
export async function openLocalCloud(databaseName = 'orvane-cloud'): Promise<Cloud> {
  const database = localDatabase(databaseName)
  const accounts = await localAccounts(database)
  const currentUid = () => accounts.current()?.uid ?? null

  // Handed on as a function, because the user can change while the cloud is open. Nobody signed in
  // gives a null uid and the role 'user', which leaves public content readable.
  function visitor(): Visitor {
    const uid = currentUid()
    const isAdministrator = uid !== null && deployment.administratorIds.includes(uid)
    return { uid, role: isAdministrator ? 'administrator' : 'user' }
  }
  // The access rules allow this role everything, so these documents must not reach the app
  // directly.
  const serverDocuments = localDocuments(database, () => ({ uid: null, role: 'server' }))
  // Only queries for public documents need the samples, and they wait for them. The first screen does not.
  const samples = addSampleContent(database, serverDocuments).catch((error) =>
    logError('Sample content is missing: ', error),
  )
  const documents = localDocuments(database, visitor)

  return {
    accounts,
    documents: { ...documents, query: (query) => samples.then(() => documents.query(query)) },
    files: localFiles(database, visitor),
    functions: localFunctions(serverDocuments, currentUid),
    remoteValues: localRemoteValues(),
    messages: {
      token: async () => null,
      onTokenRefresh: () => () => {},
      onForegroundMessage: () => () => {},
      subscribe: () => Promise.reject(unavailable('A message topic')),
    },
    events: { log: async () => {}, setUserId: async () => {}, setUserProperty: async () => {} },
    imageModel: {
      isConfigured: false,
      prepare: async () => {},
      generate: () => Promise.reject(unavailable('The image model')),
    },
  }
}
