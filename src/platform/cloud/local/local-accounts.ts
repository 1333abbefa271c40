import type { CloudAccount, CloudAccounts, SignInResult, SocialProvider } from '../cloud'
import { CloudError } from '../cloud-error'
import type { LocalDatabase, StoredAccount } from './local-database'
import { localPrompts } from './local-prompts'
import { hashPassword, isPassword } from './password-hash'
import { randomId } from './random-id'

const resetMinutes = 60

const messages = {
  'invalid-email': 'The email address is not valid.',
  'email-already-in-use': 'This email address already has an account.',
  'weak-password': 'A password has at least 6 characters.',
  'user-not-found': 'There is no account with this email address.',
  'wrong-password': 'The password is not correct.',
  'account-exists-with-different-credential': 'This email address signs in another way.',
  'popup-closed-by-user': 'The sign-in was cancelled.',
  'user-mismatch': 'This is another account.',
  'no-current-user': 'Nobody is signed in.',
  'invalid-action-code': 'This link is invalid or has already been used.',
  'expired-action-code': 'This link has expired.',
} as const

const refusal = (code: keyof typeof messages) => new CloudError(code, messages[code])

export async function localAccounts(database: LocalDatabase): Promise<CloudAccounts> {
  const { stores } = database
  const listeners = new Set<(account: CloudAccount | null) => void>()
  let current = await readSession()

  async function readSession(): Promise<CloudAccount | null> {
    const uid = await stores.get('session', 'uid')
    const stored = uid === undefined ? undefined : await stores.get('accounts', uid)
    return stored ? toAccount(stored) : null
  }

  function change(account: CloudAccount | null) {
    if (account?.uid === current?.uid) return
    current = account
    for (const listener of [...listeners]) listener(account)
  }

  database.onNews(async (news) => {
    if ('session' in news) change(await readSession())
  })

  async function enter(stored: StoredAccount, isNewUser: boolean): Promise<SignInResult> {
    await stores.put('session', stored.uid, 'uid')
    const account = toAccount(stored)
    change(account)
    database.announce({ session: true })
    return { account, isNewUser }
  }

  async function create(account: Omit<StoredAccount, 'uid'>): Promise<SignInResult> {
    const stored = { uid: randomId(), ...account }
    try {
      await stores.add('accounts', stored)
    } catch (error) {
      if ((error as DOMException).name === 'ConstraintError') throw refusal('email-already-in-use')
      throw error
    }
    return enter(stored, true)
  }

  const findByEmail = (email: string) => stores.getFromIndex('accounts', 'email', readEmail(email))

  async function withPassword(email: string, password: string): Promise<StoredAccount> {
    const stored = await findByEmail(email)
    if (!stored) throw refusal('user-not-found')
    if (!stored.password || !(await isPassword(password, stored.password))) throw refusal('wrong-password')
    return stored
  }

  function signedIn(): CloudAccount {
    if (!current) throw refusal('no-current-user')
    return current
  }

  async function askIdentity(provider: SocialProvider) {
    const identity = await localPrompts().askIdentity(provider)
    if (!identity) throw refusal('popup-closed-by-user')
    return { email: readEmail(identity.email), displayName: identity.displayName.trim() || null }
  }

  return {
    current: () => current,

    watch(listener) {
      listeners.add(listener)
      listener(current)
      return () => listeners.delete(listener)
    },

    async register(email, password) {
      const address = readEmail(email)
      if (await findByEmail(address)) throw refusal('email-already-in-use')
      return create({
        email: address,
        displayName: null,
        password: await hashPassword(checkPassword(password)),
        provider: null,
      })
    },

    signIn: async (email, password) => enter(await withPassword(email, password), false),

    async signInWith(provider) {
      const identity = await askIdentity(provider)
      const stored = await findByEmail(identity.email)
      if (!stored) return create({ ...identity, password: null, provider })
      if (stored.provider !== provider) throw refusal('account-exists-with-different-credential')
      return enter(stored, false)
    },

    async sendPasswordReset(email) {
      const stored = await findByEmail(email)
      if (!stored) throw refusal('user-not-found')
      const code = randomId()
      const expires = new Date(Date.now() + resetMinutes * 60_000)
      await stores.put('resetCodes', { uid: stored.uid, expires }, code)
      localPrompts().showMail({
        to: stored.email,
        resetPassword: (password) => resetPassword(code, password),
      })
    },

    async confirmPassword(password) {
      await withPassword(signedIn().email ?? '', password)
    },

    async confirmWith(provider) {
      const { email } = signedIn()
      if ((await askIdentity(provider)).email !== email) throw refusal('user-mismatch')
    },

    async signOut() {
      await stores.delete('session', 'uid')
      change(null)
      database.announce({ session: true })
    },

    idToken: async () => (current ? `local-${current.uid}` : null),
  }

  async function resetPassword(code: string, password: string): Promise<void> {
    const reset = await stores.get('resetCodes', code)
    if (!reset) throw refusal('invalid-action-code')
    if (reset.expires < new Date()) throw refusal('expired-action-code')
    const hash = await hashPassword(checkPassword(password))
    const transaction = stores.transaction(['accounts', 'resetCodes'], 'readwrite')
    const accounts = transaction.objectStore('accounts')
    const stored = await accounts.get(reset.uid)
    if (stored) await accounts.put({ ...stored, password: hash })
    await transaction.objectStore('resetCodes').delete(code)
    await transaction.done
  }
}

function toAccount({ uid, email, displayName, password, provider }: StoredAccount): CloudAccount {
  return {
    uid,
    email,
    displayName,
    signInMethods: [...(password ? ['password' as const] : []), ...(provider ? [provider] : [])],
  }
}

function readEmail(text: string): string {
  const email = text.trim().toLowerCase()
  if (!/^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email)) throw refusal('invalid-email')
  return email
}

function checkPassword(password: string): string {
  if (password.length < 6) throw refusal('weak-password')
  return password
}
