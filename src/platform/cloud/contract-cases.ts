/*
 * Registers vitest tests for the accounts, documents and files of a cloud when the exported
 * functions are called. They check results as well as the codes of refusals, which an adapter has
 * to translate into the shared ones. The document tests write below "users/" and the id from
 * `uid`, so that account must be signed in while they run. The account tests sign in and out
 * themselves and thereby change the session.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest'
import { type Cloud, type CloudQuery, CloudTime, FieldChange } from './cloud'

/* Tests that every cloud adapter must pass. `cloud` returns the adapter; it is only called inside tests. */

const password = 'needle and thread'
/**
 * The counter keeps addresses apart within a run, and the time in `newAddress` keeps them apart
 * from accounts left by earlier runs.
 */
let lastPerson = 0
const newAddress = () => `weaver${++lastPerson}-${Date.now()}@example.com`

/**
 * Turns a refusal into its code and a success into 'accepted', so that a request that wrongly
 * succeeds shows up in the comparison.
 */
const codeOf = (answer: Promise<unknown>) =>
  answer.then(
    () => 'accepted',
    (error) => error.code,
  )

export function accountCases(cloud: () => Cloud): void {
  test('an account is made, left and entered again', async () => {
    const { accounts } = cloud()
    const email = newAddress()
    const told = vi.fn()
    // Makes sure that the watcher's first call reports null, even if an earlier test left somebody
    // signed in.
    await accounts.signOut()
    const stop = accounts.watch((account) => told(account?.uid ?? null))

    const { account, isNewUser } = await accounts.register(email, password)
    expect(isNewUser).toBe(true)
    expect(account).toMatchObject({ email, displayName: null, signInMethods: ['password'] })
    expect(accounts.current()?.uid).toBe(account.uid)
    expect(await accounts.idToken()).toEqual(expect.any(String))
    await accounts.signOut()
    expect(accounts.current()).toBeNull()
    expect(await accounts.idToken()).toBeNull()
    // Upper and lower case in the address must not matter: this has to reach the same account.
    const again = await accounts.signIn(email.toUpperCase(), password)
    expect([again.account.uid, again.isNewUser]).toEqual([account.uid, false])

    // Stopping comes before the last sign-out, which would otherwise add a fifth call to the list
    // below.
    stop()
    await accounts.signOut()
    // The calls are the state at the start, the registration, the sign-out and the second sign-in,
    // each told exactly once.
    expect(told.mock.calls).toEqual([[null], [account.uid], [null], [account.uid]])
  })

  test('what cannot be right is refused with its code', async () => {
    const { accounts } = cloud()
    const email = newAddress()
    await accounts.register(email, password)
    await accounts.confirmPassword(password)
    // The attempts run one after another. The confirmation comes first because it needs the
    // account that was just registered to be signed in.
    const codes = {
      confirmation: await codeOf(accounts.confirmPassword('wrong')),
      password: await codeOf(accounts.signIn(email, 'wrong')),
      stranger: await codeOf(accounts.signIn(newAddress(), password)),
      taken: await codeOf(accounts.register(email, password)),
      short: await codeOf(accounts.register(newAddress(), '12345')),
      address: await codeOf(accounts.register('weaver', password)),
    }
    expect(codes).toEqual({
      confirmation: 'wrong-password',
      password: 'wrong-password',
      stranger: 'user-not-found',
      taken: 'email-already-in-use',
      short: 'weak-password',
      address: 'invalid-email',
    })
  })
}

/**
 * `uid` is a function because the account may not be known yet when the tests are registered.
 */
export function documentCases(cloud: () => Cloud, uid: () => string): void {
  const own = (name: string) => `users/${uid()}/notes/${name}`
  const dataAt = async (path: string) => (await cloud().documents.get(path)).data

  test('a document keeps every kind of value', async () => {
    const { documents } = cloud()
    expect(await documents.get(own('none'))).toMatchObject({ id: 'none', data: null })
    const values = {
      none: null,
      yes: true,
      half: 0.5,
      text: 'é',
      list: [1, { deep: [] }],
      map: { inner: {} },
    }
    const time = new CloudTime(1_700_000_000, 123_000_000)
    // A Date comes back as a `CloudTime`. It holds whole milliseconds only, so `time` must have no
    // finer part for the two to be equal.
    await documents.set(own('all'), { ...values, time, date: time.toDate(), left: undefined })
    expect(await dataAt(own('all'))).toEqual({ ...values, time, date: time })
    // `toEqual` does not compare classes, so the type is checked separately.
    expect((await dataAt(own('all')))?.time).toBeInstanceOf(CloudTime)
    await documents.delete(own('all'))
    expect(await dataAt(own('all'))).toBeNull()
  })

  test('writing replaces, joins or changes fields', async () => {
    const { documents } = cloud()
    const path = own('fields')
    await documents.set(path, { lost: 1 })
    await documents.set(path, { kept: 1, map: { a: 1, b: 1 }, list: ['x', 'y'] })
    await documents.set(path, { map: { b: 2, c: 2 } }, { merge: true })
    expect(await dataAt(path)).toEqual({ kept: 1, map: { a: 1, b: 2, c: 2 }, list: ['x', 'y'] })
    // The whole `map` is replaced here, and the dot in 'd.e' is part of the key. In `update`
    // below, 'map.f' is a path to the field `f` inside `map`.
    await documents.set(path, { map: { 'd.e': 3 } }, { merge: 'whole fields' })
    expect(await dataAt(path)).toEqual({ kept: 1, map: { 'd.e': 3 }, list: ['x', 'y'] })
    await documents.update(path, {
      kept: FieldChange.delete,
      'map.f': 4,
      list: FieldChange.arrayUnion('y', 'z'),
      time: FieldChange.serverTime,
    })
    // The union made x, y, z without doubling y; removing x leaves y and z. A field can hold only
    // one change per write, hence the second update.
    await documents.update(path, { list: FieldChange.arrayRemove('x') })
    const { time, ...rest } = (await dataAt(path)) ?? {}
    expect(rest).toEqual({ map: { 'd.e': 3, f: 4 }, list: ['y', 'z'] })
    // The server's clock may differ from this one, so five seconds are allowed.
    expect(Math.abs((time as CloudTime).toDate().getTime() - Date.now())).toBeLessThan(5000)
  })

  test('what cannot be written is refused and changes nothing', async () => {
    const { documents } = cloud()
    expect(await codeOf(documents.update(own('nobody'), { a: 1 }))).toBe('not-found')
    // A list directly inside a list is refused, while a list within a map within a list was
    // accepted above.
    expect(await codeOf(documents.set(own('nobody'), { rows: [[1]] }))).toBe('invalid-argument')
    expect(await dataAt(own('nobody'))).toBeNull()
  })

  describe('questions', () => {
    // biome-ignore format: one question a line
    const questions: readonly [string, Omit<CloudQuery, 'collection'>, string[]][] = [
      ['all, by id', {}, ['a', 'b', 'c', 'd']],
      ['equal', { where: [['tag', '==', 'x']] }, ['a', 'c']],
      ['two conditions', { where: [['tag', '==', 'x'], ['rows', '>=', 3]] }, ['c']],
      ['a range, by its field', { where: [['rows', '>', 1]] }, ['c', 'b']],
      ['up to', { where: [['rows', '<=', 3]] }, ['a', 'c']],
      ['below, of the same kind alone', { where: [['rows', '<', 99]] }, ['a', 'c', 'b']],
      ['later than', { where: [['time', '>', new CloudTime(20, 0)]] }, ['c']],
      ['in a list', { where: [['rows', 'in', [1, 5, 7]]] }, ['a', 'b']],
      ['holds', { where: [['words', 'array-contains', 'red']] }, ['b']],
      ['the last first, two of them', { orderBy: { field: 'rows', descending: true }, limit: 2 }, ['d', 'b']],
      ['those after "a"', { orderBy: { field: 'rows', after: { value: 1, id: 'a' } } }, ['c', 'b', 'd']],
      ['of the same value, by id', { orderBy: { field: 'tag', after: { value: 'x', id: 'a' } }, limit: 1 }, ['c']],
      ['backwards', { orderBy: { field: 'tag', descending: true, after: { value: 'x', id: 'c' } } }, ['a']],
    ]
    const collection = () => `users/${uid()}/questions`
    beforeAll(async () => {
      const { documents } = cloud()
      const rows = {
        a: { tag: 'x', rows: 1, time: new CloudTime(10, 0) },
        b: { tag: 'y', rows: 5, time: new CloudTime(20, 0), words: ['red'] },
        c: { tag: 'x', rows: 3, time: new CloudTime(30, 0) },
        d: { rows: 'many' },
        'd/below/e': { tag: 'x' },
      }
      // The key 'd/below/e' becomes a document in a collection below `d`. It has the tag 'x' but
      // must not turn up in questions to this collection.
      const writes = Object.entries(rows).map(([id, data]) => documents.set(`${collection()}/${id}`, data))
      await Promise.all(writes)
    })

    test.each(questions)('%s', async (_, question, expected) => {
      const asked = { collection: collection(), ...question }
      const found = await cloud().documents.query(asked, 'server')
      expect(found.map(({ id }) => id)).toEqual(expected)
      // The count obeys `limit` and `after` too: "the last first, two of them" counts 2, not 4.
      expect(await cloud().documents.count(asked)).toBe(expected.length)
    })
  })

  test('documents are found by their ids, in that order', async () => {
    // Relies on the documents that the 'questions' block wrote. The unknown id is skipped without
    // leaving a gap.
    const found = await cloud().documents.getAll(`users/${uid()}/questions`, ['c', 'nobody', 'a'])
    expect(found.map(({ id }) => id)).toEqual(['c', 'a'])
  })

  test('three who count at once count to three', async () => {
    const { documents } = cloud()
    const path = own('counter')
    const countOne = () =>
      documents.transaction(async (transaction) => {
        // A missing document counts as 0. Without isolation, all three could read 0 and write 1.
        const count = Number((await transaction.get(path)).data?.count ?? 0) + 1
        transaction.set(path, { count })
        return count
      })
    const counts = await Promise.all([countOne(), countOne(), countOne()])
    // Any of the three may finish first, so the results are sorted before comparing.
    expect(counts.sort()).toEqual([1, 2, 3])
    expect(await dataAt(path)).toEqual({ count: 3 })
  })

  test('a watched document tells each change until nobody asks', async () => {
    const { documents } = cloud()
    const path = own('watched')
    const told: unknown[] = []
    const stop = documents.watch(
      path,
      ({ data, hasPendingWrites }) => hasPendingWrites || told.push(data),
      (error) => told.push(error),
    )
    // Waits for the first report before writing; otherwise the missing document might never be
    // told.
    await vi.waitFor(() => expect(told).toEqual([null]))
    await documents.set(path, { step: 1 })
    await vi.waitFor(() => expect(told.at(-1)).toEqual({ step: 1 }))
    stop()
    await documents.set(path, { step: 2 })
    // Reading from the server gives a late report time to arrive before the check.
    await documents.get(path, 'server')
    expect(told.at(-1)).toEqual({ step: 1 })
  })

  test('what belongs to somebody else stays closed', async () => {
    const { documents } = cloud()
    const path = 'users/somebody-else'
    // `watch` reports a refusal through its callback, so it is wrapped in a promise that rejects
    // then. Without a refusal it never settles and the test times out.
    const watched = new Promise((_, failed) => documents.watch(path, () => {}, failed))
    const attempts = [
      documents.get(path, 'server'),
      documents.query({ collection: `${path}/notes` }, 'server'),
      documents.query({ collection: 'designs' }, 'server'),
      documents.set(path, {}),
      documents.set('designs/theirs', { designerId: 'somebody-else' }),
      documents.set('collections/public', {}),
      watched,
    ]
    expect(await Promise.all(attempts.map(codeOf))).toEqual(attempts.map(() => 'permission-denied'))
  })
}

export function fileCases(cloud: () => Cloud): void {
  test('a file is stored and can be read from its address', async () => {
    const { files } = cloud()
    const path = 'design_thumbnails/a b.png'
    // Bytes wrap around at 256, so the last one is 299,999 modulo 256, which is 223. A file cut
    // short would differ in length.
    const bytes = new Uint8Array(300_000).map((_, index) => index)
    const sent: number[] = []
    const upload = { bytes, contentType: 'image/png', metadata: { designId: 'a' } }
    const address = await files.upload(path, {
      ...upload,
      onProgress: (done, total) => sent.push(done / total),
    })
    const answer = await fetch(address)
    expect(answer.headers.get('content-type')).toBe('image/png')
    const received = new Uint8Array(await answer.arrayBuffer())
    expect([received.length, received.at(-1)]).toEqual([bytes.length, bytes.at(-1)])
    expect(sent.at(-1)).toBe(1)
    // Asking for the address later must give the same one that the upload returned.
    expect(await files.downloadAddress(path)).toBe(address)
    expect(await codeOf(files.downloadAddress('design_thumbnails/none.png'))).toBe('object-not-found')
    expect(await codeOf(files.upload('elsewhere/a.png', upload))).toBe('unauthorized')
  })
}
