/*
 * Runs the shared contract cases against the Firebase implementation, and checks the access rules
 * with plain requests. The suites for accounts, documents and access run only when the address of
 * their server is provided. One cloud, opened before the tests, serves most of them. Tests of a
 * lost connection build a single service on an app with a name of its own and point it at an
 * address where no server is expected.
 */
import { initializeApp, setLogLevel } from 'firebase/app'
import { beforeAll, describe, expect, inject, test } from 'vitest'
import { type AccessCase, accessCases, type TestVisitor } from '../access-cases'
import type { Cloud } from '../cloud'
import type { CloudRecord } from '../cloud-documents'
import { ConnectionLost } from '../cloud-error'
import { accountCases, documentCases, fileCases } from '../contract-cases'
import { withDeadline } from '../deadline'
import { openFirebaseCloud } from './firebase-cloud'
import { firebaseDocuments } from './firebase-documents'
import { firebaseFunctions } from './firebase-functions'
import { firebaseImageModel } from './firebase-image-model'
import { project } from './test-project.fixture'
import { typedFields, typedValue } from './typed-fields.fixture'

/**
 * Read while the tests are being collected, because `runIf` decides before `beforeAll` has run.
 */
const servers = inject('cloudServers')
const nobody = 'http://127.0.0.1:9'

let cloud: Cloud

beforeAll(async () => {
  setLogLevel('silent') // the failures below are expected
  // Without a server for accounts, the documents server trusts the user name in its address.
  cloud = await openFirebaseCloud(project, {
    ...servers,
    documents: servers.accounts ? servers.documents : servers.documents?.replace('//', '//tester@'),
  })
})

describe.runIf(servers.accounts)('accounts', () => accountCases(() => cloud))

describe.runIf(servers.documents)('documents', () => {
  beforeAll(async () => {
    // The time in the address keeps a second run from registering a user that the server still
    // knows. The new user's id then owns the documents of the cases below.
    if (servers.accounts) await cloud.accounts.register(`user${Date.now()}@example.com`, 'secret')
  })
  documentCases(
    () => cloud,
    () => cloud.accounts.current()?.uid ?? 'tester',
  )

  test('without a connection only this device answers, and says so', async () => {
    // An app with its own name has its own Firestore instance, so the shared cloud keeps its
    // connection.
    const documents = firebaseDocuments(initializeApp(project, 'offline'), nobody)
    const path = 'users/tester/notes/offline'
    // The promise of a write waits for the server, but the write is in the local cache at once.
    // That is why it is late after a tenth of a second and can still be read in the next step.
    expect(await withDeadline(documents.set(path, { a: 1 }), 0.1)).toBe('late')
    expect(await documents.get(path)).toEqual({
      id: 'offline',
      data: { a: 1 },
      fromCache: true,
      hasPendingWrites: true,
    })
    const collection = 'users/tester/others'
    // A query that finds nothing in the cache gives an empty list instead of failing; only asking
    // for the server explicitly shows that it is out of reach.
    expect(await documents.query({ collection })).toEqual([])
    await expect(documents.get(path, 'server')).rejects.toMatchObject({ code: 'unavailable' })
    await expect(documents.query({ collection }, 'server')).rejects.toMatchObject({ code: 'unavailable' })
    // Counting has no cached variant, so it fails here without naming a source.
    await expect(documents.count({ collection })).rejects.toMatchObject({ code: 'unavailable' })
  })
})

/** Sends requests without the SDK, which would need more connections than a browser allows for one address. */
describe.runIf(servers.documents)('access', () => {
  // Builds an unsigned token: header and content in base64, then a dot with no signature after it.
  // The Firestore emulator accepts such tokens, so no account is needed to act as a user.
  const tokenOf = (uid: string) =>
    `${btoa('{"alg":"none"}')}.${btoa(JSON.stringify({ sub: uid, user_id: uid, iat: 0 }))}.`
  const root = '/v1/projects/demo-orvane/databases/(default)/documents'
  async function ask(visitor: TestVisitor | 'owner', method: string, path: string, body?: unknown) {
    // The emulator takes the bare word "owner" as an administrator to whom the rules do not apply.
    // A visitor without a name sends no token at all.
    const token = visitor === 'owner' ? visitor : visitor && tokenOf(visitor)
    const { status } = await fetch(`${servers.documents}${root}${path}`, {
      method,
      headers: token ? { authorization: `Bearer ${token}` } : {},
      body: body === undefined ? undefined : JSON.stringify(body),
    })
    return status
  }
  // Without a record this deletes the document. Preparing a case whose `stored` is undefined
  // therefore clears what an earlier case may have left at that path.
  const store = (visitor: TestVisitor | 'owner', path: string, record?: CloudRecord) =>
    ask(visitor, record ? 'PATCH' : 'DELETE', `/${path}`, record && { fields: typedFields(record) })

  function list(visitor: TestVisitor, collectionId: string, where: AccessCase['where']) {
    // A condition is a pair of field and value and is tested for equality; without one the query
    // asks for the whole collection.
    const filter = where && {
      fieldFilter: { field: { fieldPath: where[0] }, op: 'EQUAL', value: typedValue(where[1]) },
    }
    const structuredQuery = { from: [{ collectionId }], where: filter }
    return ask(visitor, 'POST', ':runQuery', { structuredQuery })
  }

  test.each(accessCases)(
    '$visitor, $does $path: $may',
    async ({ visitor, does, path, where, stored, written, beside = {}, may }) => {
      for (const [other, record] of Object.entries(beside)) await store('owner', other, record)
      // For a list, `path` names a collection and not a document, so its documents come from
      // `beside`.
      if (does !== 'list') await store('owner', path, stored)
      // These are functions, so only the request that the case names is sent.
      const answers = {
        get: () => ask(visitor, 'GET', `/${path}`),
        set: () => store(visitor, path, written),
        delete: () => store(visitor, path),
        list: () => list(visitor, path, where),
      }
      const status = await answers[does]()
      // Clears up before the expectation, so that a failing case does not leave its neighbouring
      // documents to the next one.
      for (const other of Object.keys(beside)) await store('owner', other)
      // A refusal is 403. A permitted request is 200, except for reading a document that was not
      // stored: the rules let it through, and the server then finds nothing, which is 404.
      expect(status).toBe(may ? (does === 'get' && !stored ? 404 : 200) : 403)
    },
  )
})

describe('files', () => fileCases(() => cloud))

test('a function answers from its region, or refuses in its own words', async () => {
  const { functions } = cloud
  expect(await functions.call('echo', { a: 1 })).toEqual({ region: 'europe-west1', data: { a: 1 } })
  await expect(functions.call('none', { message: 'No such share' })).rejects.toMatchObject({
    code: 'not-found',
    message: 'No such share',
  })
  await expect(functions.call('none', { message: '' })).rejects.toMatchObject({
    code: 'not-found',
    message: '',
  })
  const unreachable = firebaseFunctions(initializeApp(project, 'unreachable'), nobody)
  await expect(unreachable.call('echo', {})).rejects.toBeInstanceOf(ConnectionLost)
})

test('the image model gets words and picture, and answers with both', async () => {
  const picture = new Uint8Array([137, 80, 78, 71])
  const answer = await cloud.imageModel.generate({ model: 'painter', prompt: 'Make it red', picture })
  expect(answer).toEqual({ pictures: [picture], text: 'Make it red 1 0.95 64 TEXT IMAGE' })
})

test.each([
  ['refusing', 'refused'],
  ['exhausted', 'resource-exhausted'],
])('the %s image model fails as "%s"', async (model, code) => {
  await expect(cloud.imageModel.generate({ model, prompt: 'Make it red' })).rejects.toMatchObject({ code })
})

test('an image model out of reach is a lost connection', async () => {
  const model = firebaseImageModel(initializeApp(project, 'far'), nobody)
  await expect(model.generate({ model: 'painter', prompt: 'Red' })).rejects.toBeInstanceOf(ConnectionLost)
})
