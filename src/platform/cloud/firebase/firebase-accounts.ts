import type { FirebaseApp } from 'firebase/app'
import {
  browserLocalPersistence,
  browserPopupRedirectResolver,
  connectAuthEmulator,
  createUserWithEmailAndPassword,
  EmailAuthProvider,
  GoogleAuthProvider,
  getAdditionalUserInfo,
  indexedDBLocalPersistence,
  initializeAuth,
  OAuthProvider,
  onAuthStateChanged,
  reauthenticateWithCredential,
  reauthenticateWithPopup,
  sendPasswordResetEmail,
  signInWithEmailAndPassword,
  signInWithPopup,
  signOut,
  type User,
  type UserCredential,
  updateCurrentUser,
} from 'firebase/auth'
import { accountError } from '../account-error'
import type { CloudAccount, CloudAccounts, SignInResult, SocialProvider } from '../cloud'
import { CloudError } from '../cloud-error'
import { withDeadline } from '../deadline'
import { toCloudError } from './firebase-error'
import {
  forgetSignOut,
  hasSignedOut,
  lastAccount,
  noteAccount,
  noteSignOut,
  watchLastAccount,
} from './last-account'

const methods: Readonly<Record<string, 'password' | SocialProvider>> = {
  password: 'password',
  'google.com': 'google',
  'apple.com': 'apple',
}

/** The SDK asks the server about the account before it tells of it. No start waits longer for that, in seconds. */
const timeoutSeconds = 1.5

export async function firebaseAccounts(app: FirebaseApp, testServer?: string): Promise<CloudAccounts> {
  const auth = initializeAuth(app, { persistence: [indexedDBLocalPersistence, browserLocalPersistence] })
  if (testServer) connectAuthEmulator(auth, testServer, { disableWarnings: true })

  const watchers = new Set<() => void>()
  const tellAll = () => {
    for (const tell of [...watchers]) tell()
  }

  let hasAnswer = false
  let hasEnded = false
  /** Until the SDK has its answer, the last account stands in for it. A sign-out counts at once, in every tab. */
  const current = () => {
    if (!hasAnswer || hasSignedOut()) return lastAccount()
    return auth.currentUser ? toAccount(auth.currentUser) : null
  }
  const takeAnswer = () => {
    const account = current()
    if (account) hasEnded = false
    else if (lastAccount()) hasEnded = true // nobody has signed out: the server has refused them
    noteAccount(account)
    tellAll()
  }
  const answer = auth.authStateReady().then(async () => {
    // Somebody left while the SDK was asking about them, here or in another tab.
    if (hasSignedOut()) await signOut(auth)
    hasAnswer = true
    takeAnswer()
    onAuthStateChanged(auth, takeAnswer)
  })
  watchLastAccount(() => {
    if (hasAnswer && hasSignedOut()) void signOut(auth)
    tellAll()
  })
  await (lastAccount() || hasSignedOut() ? withDeadline(answer, timeoutSeconds) : answer)

  async function signedIn(): Promise<User> {
    await answer
    if (!auth.currentUser) throw accountError('no-current-user')
    return auth.currentUser
  }

  /** Only a sign-in that worked ends a sign-out: until then the SDK may still hold whoever left. */
  async function enter(signIn: Promise<UserCredential>): Promise<SignInResult> {
    const credential = await withAccountErrors(signIn)
    await answer
    // The sign-out may have come after them.
    if (auth.currentUser?.uid !== credential.user.uid) await updateCurrentUser(auth, credential.user)
    forgetSignOut()
    takeAnswer()
    const isNewUser = getAdditionalUserInfo(credential)?.isNewUser ?? false
    return { account: toAccount(credential.user), isNewUser }
  }

  return {
    current,

    watch(listener) {
      let told = current()
      const tell = () => {
        const account = current()
        if (account?.uid === told?.uid) return
        told = account
        listener(account)
      }
      watchers.add(tell)
      listener(told)
      return () => watchers.delete(tell)
    },

    hasEnded: () => hasEnded,

    async register(email, password) {
      await answer
      return enter(createUserWithEmailAndPassword(auth, email, password))
    },

    async signIn(email, password) {
      await answer
      return enter(signInWithEmailAndPassword(auth, email, password))
    },

    // Browsers open its window only right after the tap.
    signInWith: (provider) => enter(signInWithPopup(auth, windowOf(provider), browserPopupRedirectResolver)),

    sendPasswordReset: (email) => withAccountErrors(sendPasswordResetEmail(auth, email)),

    async confirmPassword(password) {
      const user = await signedIn()
      const credential = EmailAuthProvider.credential(user.email ?? '', password)
      await withAccountErrors(reauthenticateWithCredential(user, credential))
    },

    async confirmWith(provider) {
      const user = await signedIn()
      await withAccountErrors(reauthenticateWithPopup(user, windowOf(provider), browserPopupRedirectResolver))
    },

    async signOut() {
      noteSignOut()
      tellAll()
      if (hasAnswer) await withAccountErrors(signOut(auth))
    },

    async idToken() {
      if (!current()) return null
      return withAccountErrors((await signedIn()).getIdToken())
    },
  }
}

function windowOf(provider: SocialProvider) {
  const apple = provider === 'apple'
  const chosen = apple ? new OAuthProvider('apple.com') : new GoogleAuthProvider()
  for (const scope of apple ? ['email', 'name'] : ['email']) chosen.addScope(scope)
  return chosen
}

function toAccount({ uid, email, displayName, providerData }: User): CloudAccount {
  const signInMethods = providerData.flatMap(({ providerId }) => methods[providerId] ?? [])
  return { uid, email, displayName, signInMethods }
}

/** Closing the provider's window, opening a second one and refusing consent all mean: not now. */
const turnedBack = ['popup-closed-by-user', 'cancelled-popup-request', 'user-cancelled']

async function withAccountErrors<T>(answer: Promise<T>): Promise<T> {
  try {
    return await answer
  } catch (thrown) {
    const error = toCloudError(thrown)
    if (!(error instanceof CloudError)) throw error
    const code = turnedBack.includes(error.code) ? 'popup-closed-by-user' : error.code
    throw accountError(code, error.message === 'Error' ? '' : error.message)
  }
}
