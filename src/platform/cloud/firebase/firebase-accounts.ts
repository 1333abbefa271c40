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

  /** Stands in for the SDK's answer until that is there. */
  let expected = lastAccount()
  let hasAnswer = false
  let leaving: Promise<void> | undefined
  const current = () => {
    if (!hasAnswer) return expected
    return auth.currentUser ? toAccount(auth.currentUser) : null
  }
  const takeAnswer = () => {
    noteAccount(current())
    tellAll()
  }
  const answer = auth.authStateReady().then(async () => {
    // Somebody left while the SDK was asking about them, here or in another tab.
    if (auth.currentUser && hasSignedOut()) leaving ??= signOut(auth)
    await leaving
    hasAnswer = true
    takeAnswer()
    onAuthStateChanged(auth, takeAnswer)
  })
  watchLastAccount(() => {
    expected = lastAccount()
    tellAll()
  })
  await (expected || hasSignedOut() ? withDeadline(answer, timeoutSeconds) : answer)

  async function signedIn(): Promise<User> {
    await answer
    if (!auth.currentUser) throw accountError('no-current-user')
    return auth.currentUser
  }

  function signingIn(signIn: () => Promise<UserCredential>): Promise<SignInResult> {
    forgetSignOut()
    return toResult(signIn())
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

    register: (email, password) => signingIn(() => createUserWithEmailAndPassword(auth, email, password)),
    signIn: (email, password) => signingIn(() => signInWithEmailAndPassword(auth, email, password)),
    signInWith: (provider) =>
      signingIn(() => signInWithPopup(auth, windowOf(provider), browserPopupRedirectResolver)),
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
      expected = null
      leaving = withAccountErrors(signOut(auth))
      if (hasAnswer) await leaving
      else tellAll()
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

async function toResult(signIn: Promise<UserCredential>): Promise<SignInResult> {
  const credential = await withAccountErrors(signIn)
  return {
    account: toAccount(credential.user),
    isNewUser: getAdditionalUserInfo(credential)?.isNewUser ?? false,
  }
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
