// Tests our own cloud functions, built as for deployment, on Firebase's emulators and with Google's Firestore.
import assert from 'node:assert/strict'

const json = { 'content-type': 'application/json' }

/**
 * Gives the body whatever the HTTP status, since refusals are part of what is tested.
 */
async function post(address, body, headers) {
  const answer = await fetch(address, {
    method: 'POST',
    headers: { ...json, ...headers },
    body: JSON.stringify(body),
  })
  return answer.json()
}

const accounts = `http://${process.env.FIREBASE_AUTH_EMULATOR_HOST}/identitytoolkit.googleapis.com/v1/accounts`
/**
 * Signing up fails for an address that already has an account, so the accounts must start out
 * empty.
 */
const register = (name) =>
  post(`${accounts}:signUp?key=any`, {
    email: `${name}@example.com`,
    password: 'needle',
    returnSecureToken: true,
  })

/**
 * Answers the result or, after a refusal, only its status, so that both can be compared directly.
 * Null as the person sends no token.
 */
async function ask(person, name, data = {}) {
  const address = `http://127.0.0.1:5001/demo-orvane/europe-west1/${name}`
  const { result, error } = await post(
    address,
    { data },
    person && { authorization: `Bearer ${person.idToken}` },
  )
  return result ?? error.status
}

const [ann, ben] = [await register('ann'), await register('ben')]
const design = { name: 'Rose', rows: 3, columns: 3, palette: [{ hex: 'ffff0000' }], indicesRle: 'AAAACQ==' }

// The order matters from here on: Ben's card gives the id that Ann imports, the contact allows the
// share, and the share gives the code used below.
assert.equal(await ask(null, 'ensureSharingCard'), 'UNAUTHENTICATED')
const { sharingId } = await ask(ben, 'ensureSharingCard')
/**
 * The id stands inside a sentence, so the function has to find it in the text.
 */
const { contact } = await ask(ann, 'importSharingContact', { cardTextOrSharingId: `My ID: ${sharingId}.` })
assert.equal(contact.contactUid, ben.localId)
assert.deepEqual((await ask(ann, 'listSharingContacts')).contacts, [contact])
const sent = await ask(ann, 'createOrvaneShare', { contactUid: ben.localId, designSnapshot: design })
const code = { shareIdOrCode: sent.shareCode }
// The sender may not preview her own share.
assert.equal(await ask(ann, 'previewOrvaneShare', code), 'PERMISSION_DENIED')
assert.equal((await ask(ben, 'openOrvaneShare', code)).designData.name, 'Rose')
assert.equal((await ask(ben, 'saveOrvaneShare', code)).designData.designerId, ben.localId)
// Saving has used up the share, so the same code is now refused.
assert.equal(await ask(ben, 'previewOrvaneShare', code), 'FAILED_PRECONDITION')
console.log('The functions answer as the cloud in the browser does.')
