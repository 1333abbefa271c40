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
  clearSignedOut,
  hasSignedOut,
  lastAccount,
  markSignedOut,
  saveLastAccount,
  watchLastAccount,
} from './last-account'

const methods: Readonly<Record<string, 'password' | SocialProvider>> = {
  password: 'password',
  'google.com': 'google',
  'apple.com': 'apple',
}

/** The SDK asks the server about the account before it reports it. Start-up waits at most this long. */
const timeoutSeconds = 1.5

export async function firebaseAccounts(app: FirebaseApp, testServer?: string): Promise<CloudAccounts> {
  const auth = initializeAuth(app, { persistence: [indexedDBLocalPersistence, browserLocalPersistence] })
  if (testServer) connectAuthEmulator(auth, testServer, { disableWarnings: true })

  const watchers = new Set<() => void>()
  const notifyWatchers = () => {
    for (const tell of [...watchers]) tell()
  }

  let isSdkReady = false
  let hasEnded = false
  /** Until the SDK is ready, the last known account is used. A sign-out takes effect at once, in every tab. */
  const current = () => {
    if (!isSdkReady || hasSignedOut()) return lastAccount()
    return auth.currentUser ? toAccount(auth.currentUser) : null
  }
  const updateAccount = () => {
    const account = current()
    if (account) hasEnded = false
    else if (lastAccount()) hasEnded = true // nobody has signed out: the server has rejected the account
    saveLastAccount(account)
    notifyWatchers()
  }
  const sdkReady = auth.authStateReady().then(async () => {
    // The user signed out while the SDK was still asking the server, here or in another tab.
    if (hasSignedOut()) await signOut(auth)
    isSdkReady = true
    updateAccount()
    onAuthStateChanged(auth, updateAccount)
  })
  watchLastAccount(() => {
    if (isSdkReady && hasSignedOut()) void signOut(auth)
    notifyWatchers()
  })
  await (lastAccount() || hasSignedOut() ? withDeadline(sdkReady, timeoutSeconds) : sdkReady)

  async function requireUser(): Promise<User> {
    await sdkReady
    if (!auth.currentUser) throw accountError('no-current-user')
    return auth.currentUser
  }

  /** Only a successful sign-in removes the sign-out mark: until then the SDK may still hold the previous user. */
  async function finishSignIn(signIn: Promise<UserCredential>): Promise<SignInResult> {
    const credential = await withAccountErrors(signIn)
    await sdkReady
    // A sign-out that was still pending may have removed the new user again.
    if (auth.currentUser?.uid !== credential.user.uid) await updateCurrentUser(auth, credential.user)
    clearSignedOut()
    updateAccount()
    const isNewUser = getAdditionalUserInfo(credential)?.isNewUser ?? false
    return { account: toAccount(credential.user), isNewUser }
  }

  return {
    current,

    watch(listener) {
      let lastAccountSent = current()
      const tell = () => {
        const account = current()
        if (account?.uid === lastAccountSent?.uid) return
        lastAccountSent = account
        listener(account)
      }
      watchers.add(tell)
      listener(lastAccountSent)
      return () => watchers.delete(tell)
    },

    hasEnded: () => hasEnded,

    async register(email, password) {
      await sdkReady
      return finishSignIn(createUserWithEmailAndPassword(auth, email, password))
    },

    async signIn(email, password) {
      await sdkReady
      return finishSignIn(signInWithEmailAndPassword(auth, email, password))
    },

    // Must open the window without awaiting anything first: browsers block it when it does not follow the tap at once.
    signInWith: (provider) =>
      finishSignIn(signInWithPopup(auth, authProviderOf(provider), browserPopupRedirectResolver)),

    sendPasswordReset: (email) => withAccountErrors(sendPasswordResetEmail(auth, email)),

    async confirmPassword(password) {
      const user = await requireUser()
      const credential = EmailAuthProvider.credential(user.email ?? '', password)
      await withAccountErrors(reauthenticateWithCredential(user, credential))
    },

    async confirmWith(provider) {
      const user = await requireUser()
      await withAccountErrors(
        reauthenticateWithPopup(user, authProviderOf(provider), browserPopupRedirectResolver),
      )
    },

    async signOut() {
      markSignedOut()
      notifyWatchers()
      if (isSdkReady) await withAccountErrors(signOut(auth))
    },

    async idToken() {
      if (!current()) return null
      return withAccountErrors((await requireUser()).getIdToken())
    },
  }
}

function authProviderOf(provider: SocialProvider) {
  const apple = provider === 'apple'
  const chosen = apple ? new OAuthProvider('apple.com') : new GoogleAuthProvider()
  for (const scope of apple ? ['email', 'name'] : ['email']) chosen.addScope(scope)
  return chosen
}

function toAccount({ uid, email, displayName, providerData }: User): CloudAccount {
  const signInMethods = providerData.flatMap(({ providerId }) => methods[providerId] ?? [])
  return { uid, email, displayName, signInMethods }
}

/** Closing the provider's window, opening a second one and refusing consent all count as cancelling. */
const cancelCodes = ['popup-closed-by-user', 'cancelled-popup-request', 'user-cancelled']

async function withAccountErrors<T>(answer: Promise<T>): Promise<T> {
  try {
    return await answer
  } catch (thrown) {
    const error = toCloudError(thrown)
    if (!(error instanceof CloudError)) throw error
    const code = cancelCodes.includes(error.code) ? 'popup-closed-by-user' : error.code
    throw accountError(code, error.message === 'Error' ? '' : error.message)
  }
}
