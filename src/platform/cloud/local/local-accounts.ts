/*
 * Keeps the accounts of the local cloud and the session of the signed-in user. Accounts are stored
 * sealed, while the session is only a uid in the `state` store, so every tab can find out who is
 * signed in. Signing in or out first changes that store, then this tab's `current`, and then
 * announces the news that makes other tabs read the session again.
 */
import { logError } from '../../log'
import { onDatabaseCleared } from '../../storage/database'
import { accountError } from '../account-error'
import type { CloudAccount, CloudAccounts, SignInResult, SocialProvider } from '../cloud'
import { randomId } from '../random-id'
import type { LocalDatabase } from './local-database'
import { localPrompts } from './local-prompts'
import { hashPassword, isPassword, type PasswordHash } from './password-hash'

/**
 * An account made with an address and a password has no provider, and one made by a provider
 * starts without a password. The uid is also the key in the store.
 */
interface StoredAccount {
  readonly uid: string
  /** In lower case. Only one account can have an address. */
  readonly email: string
  readonly displayName: string | null
  readonly password: PasswordHash | null
  readonly provider: SocialProvider | null
}

const resetMinutes = 60

export async function localAccounts(database: LocalDatabase): Promise<CloudAccounts> {
  const listeners = new Set<(account: CloudAccount | null) => void>()
  let current: CloudAccount | null = null
  /** The stored form of `current`. It is written again when the browser has deleted the database. */
  let currentStored: StoredAccount | undefined
  // Counts the calls of `setCurrent`, even those that change nothing, so that `reloadSession` can
  // tell whether its reading is outdated.
  let changeCount = 0

  /** Reads all accounts, because few people share a browser and addresses must not appear in an index. */
  async function readAccounts(): Promise<StoredAccount[]> {
    const { stores, seal } = await database.open()
    const sealed = await stores.getAll('accounts')
    // Waits for all accounts even if one fails, so that a single unreadable entry does not reject
    // the whole list.
    const opened = await Promise.allSettled(
      sealed.map(async (account) => (await seal.open(account))() as StoredAccount),
    )
    return opened.flatMap((account) => {
      if (account.status === 'fulfilled') return [account.value]
      logError('An account cannot be opened and is left as it is: ', account.reason)
      return []
    })
  }

  async function findByEmail(email: string): Promise<StoredAccount | undefined> {
    const address = readEmail(email)
    return (await readAccounts()).find((account) => account.email === address)
  }

  async function saveAccount(account: StoredAccount): Promise<void> {
    const { stores, seal } = await database.open()
    await stores.put('accounts', await seal.seal(account), account.uid)
  }

  // Also sets `currentStored`, but tells no listener. A stored uid without a readable account
  // counts as signed out.
  async function readSession(): Promise<CloudAccount | null> {
    const { stores } = await database.open()
    const uid = await stores.get('state', 'signedIn')
    currentStored =
      uid === undefined ? undefined : (await readAccounts()).find((account) => account.uid === uid)
    return currentStored ? toAccount(currentStored) : null
  }

  function setCurrent(account: CloudAccount | null) {
    changeCount += 1
    // A tab also hears its own news and reads the session again. The uid is then the same, and the
    // listeners are not told twice.
    if (account?.uid === current?.uid) return
    current = account
    // The copy keeps out listeners that are added during the loop. `watch` has already called them
    // with the new account.
    for (const listener of [...listeners]) listener(account)
  }

  /** Called when another tab has signed somebody in or out. Does nothing if this tab has done so in the meantime. */
  async function reloadSession() {
    // If the count was 4 before the reading and is 5 after it, this tab has signed somebody in or
    // out meanwhile, and the account just read is dropped.
    const known = changeCount
    const account = await readSession()
    if (known === changeCount) setCurrent(account)
  }

  async function startSession(stored: StoredAccount, isNewUser: boolean): Promise<SignInResult> {
    const { stores } = await database.open()
    // The uid must be stored before the news goes out, because other tabs answer the news by
    // reading it.
    await stores.put('state', stored.uid, 'signedIn')
    currentStored = stored
    const account = toAccount(stored)
    setCurrent(account)
    database.announce({ session: true })
    return { account, isNewUser }
  }

  // The check and the saving form one exclusive step. Otherwise two tabs could both find the
  // address free and create two accounts with it.
  const create = (account: Omit<StoredAccount, 'uid'>) =>
    database.runExclusively(async () => {
      if (await findByEmail(account.email)) throw accountError('email-already-in-use')
      const stored = { uid: randomId(), ...account }
      await saveAccount(stored)
      return startSession(stored, true)
    })

  async function findByPassword(email: string, password: string): Promise<StoredAccount> {
    const stored = await findByEmail(email)
    if (!stored) throw accountError('user-not-found')
    // An account that only has a provider fails here like one with a different password.
    if (!stored.password || !(await isPassword(password, stored.password)))
      throw accountError('wrong-password')
    return stored
  }

  function signedIn(): CloudAccount {
    if (!current) throw accountError('no-current-user')
    return current
  }

  async function askIdentity(provider: SocialProvider) {
    const identity = await (await localPrompts()).askIdentity(provider)
    if (!identity) throw accountError('popup-closed-by-user')
    return { email: readEmail(identity.email), displayName: identity.displayName.trim() || null }
  }

  /** The link of the message. It works once, for an hour. */
  function resetLink({ uid }: StoredAccount): (password: string) => Promise<void> {
    const expires = Date.now() + resetMinutes * 60_000
    let isUsed = false
    return async (password) => {
      if (isUsed) throw accountError('invalid-action-code')
      // The limit is 60 * 60,000 = 3,600,000 milliseconds after the link was made.
      if (Date.now() > expires) throw accountError('expired-action-code')
      const hash = await hashPassword(checkPassword(password))
      // The account is read again, so that the new password is added to its present state and not
      // to the one from when the message was sent.
      const stored = (await readAccounts()).find((account) => account.uid === uid)
      if (stored) await saveAccount({ ...stored, password: hash })
      // Set last, so that a password that is too short does not use up the link.
      isUsed = true
    }
  }

  current = await readSession()
  // Writes the signed-in account back under its old uid after the database was cleared. Since the
  // uid stays the same, listeners notice nothing. After a sign-out `current` is null and nothing
  // is restored.
  onDatabaseCleared(async () => {
    const account = current && currentStored
    if (!account || (await findByEmail(account.email))) return
    await saveAccount(account)
    await startSession(account, false)
  })
  database.onNews((news) => {
    if ('session' in news) void reloadSession()
  })

  return {
    current: () => current,

    watch(listener) {
      listeners.add(listener)
      listener(current)
      return () => listeners.delete(listener)
    },

    hasEnded: () => false,

    async register(email, password) {
      const address = readEmail(email)
      const hash = await hashPassword(checkPassword(password))
      return create({ email: address, displayName: null, password: hash, provider: null })
    },

    signIn: async (email, password) => startSession(await findByPassword(email, password), false),

    async signInWith(provider) {
      const identity = await askIdentity(provider)
      const stored = await findByEmail(identity.email)
      if (!stored) return create({ ...identity, password: null, provider })
      // The address alone is not enough to get in. An account with a password and no provider has
      // null here, which differs from 'google', so the sign-in is refused.
      if (stored.provider !== provider) throw accountError('account-exists-with-different-credential')
      return startSession(stored, false)
    },

    async sendPasswordReset(email) {
      const stored = await findByEmail(email)
      if (!stored) throw accountError('user-not-found')
      const { showMail } = await localPrompts()
      showMail({ to: stored.email, resetPassword: resetLink(stored) })
    },

    async confirmPassword(password) {
      await findByPassword(signedIn().email ?? '', password)
    },

    async confirmWith(provider) {
      const { email } = signedIn()
      if ((await askIdentity(provider)).email !== email) throw accountError('user-mismatch')
    },

    async signOut() {
      const { stores } = await database.open()
      await stores.delete('state', 'signedIn')
      setCurrent(null)
      database.announce({ session: true })
    },

    idToken: async () => (current ? `local-${current.uid}` : null),
  }
}

/**
 * Leaves out the password hash, and lists what can be used to sign in. A Google account that later
 * got a password through a reset link has ['password', 'google'].
 */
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
  if (!/^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email)) throw accountError('invalid-email')
  return email
}

function checkPassword(password: string): string {
  // Five characters are refused, six are enough.
  if (password.length < 6) throw accountError('weak-password')
  return password
}
