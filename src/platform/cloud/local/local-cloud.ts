import { deployment } from '../../deployment'
import type { Cloud, CloudRecord } from '../cloud'
import { CloudError } from '../cloud-error'
import type { Visitor } from './access-rules'
import { localAccounts } from './local-accounts'
import { openLocalDatabase } from './local-database'
import { localDocuments } from './local-documents'
import { localFiles } from './local-files'
import { localRemoteValues } from './local-remote-values'

type LocalFunction = (input: CloudRecord) => Promise<CloudRecord>

/** What a server would do for its users, by name. */
const functions: Readonly<Record<string, LocalFunction>> = {}

const unavailable = (what: string) => new CloudError('unavailable', `${what} needs a connected project.`)

/** A whole cloud inside this browser. Tabs share it, and it outlives them. */
export async function openLocalCloud(databaseName = 'orvane-cloud'): Promise<Cloud> {
  const database = await openLocalDatabase(databaseName)
  const accounts = await localAccounts(database)
  function visitor(): Visitor {
    const uid = accounts.current()?.uid ?? null
    return { uid, isAdministrator: uid !== null && deployment.administratorIds.includes(uid) }
  }
  return {
    accounts,
    documents: localDocuments(database, visitor),
    files: localFiles(database, visitor),
    functions: {
      async call(name, input) {
        const run = functions[name]
        if (!run) throw new CloudError('not-found', `There is no function ${name}.`)
        return run(input)
      },
    },
    remoteValues: localRemoteValues(),
    messages: {
      token: async () => null,
      onTokenRefresh: () => () => {},
      onForegroundMessage: () => () => {},
      subscribe: () => Promise.reject(unavailable('A message topic')),
    },
    events: { log: async () => {}, setUserId: async () => {}, setUserProperty: async () => {} },
    imageModel: { generate: () => Promise.reject(unavailable('The image model')) },
  }
}
