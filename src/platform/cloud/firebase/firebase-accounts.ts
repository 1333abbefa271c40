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
import { toCloudError } from './firebase-error'

const methods: Readonly<Record<string, 'password' | SocialProvider>> = {
  password: 'password',
  'google.com': 'google',
  'apple.com': 'apple',
}

export async function firebaseAccounts(app: FirebaseApp, testServer?: string): Promise<CloudAccounts> {
  const auth = initializeAuth(app, { persistence: [indexedDBLocalPersistence, browserLocalPersistence] })
  if (testServer) connectAuthEmulator(auth, testServer, { disableWarnings: true })
  await auth.authStateReady()

  const current = () => (auth.currentUser ? toAccount(auth.currentUser) : null)

  function signedIn(): User {
    if (!auth.currentUser) throw accountError('no-current-user')
    return auth.currentUser
  }

  return {
    current,

    watch(listener) {
      let told = auth.currentUser?.uid
      listener(current())
      return onAuthStateChanged(auth, (user) => {
        if (user?.uid === told) return
        told = user?.uid
        listener(user ? toAccount(user) : null)
      })
    },

    register: (email, password) => signingIn(createUserWithEmailAndPassword(auth, email, password)),
    signIn: (email, password) => signingIn(signInWithEmailAndPassword(auth, email, password)),
    signInWith: (provider) =>
      signingIn(signInWithPopup(auth, windowOf(provider), browserPopupRedirectResolver)),
    sendPasswordReset: (email) => withAccountErrors(sendPasswordResetEmail(auth, email)),

    async confirmPassword(password) {
      const user = signedIn()
      const credential = EmailAuthProvider.credential(user.email ?? '', password)
      await withAccountErrors(reauthenticateWithCredential(user, credential))
    },

    async confirmWith(provider) {
      await withAccountErrors(
        reauthenticateWithPopup(signedIn(), windowOf(provider), browserPopupRedirectResolver),
      )
    },

    signOut: () => withAccountErrors(signOut(auth)),
    idToken: async () => (auth.currentUser ? withAccountErrors(auth.currentUser.getIdToken()) : null),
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

async function signingIn(signIn: Promise<UserCredential>): Promise<SignInResult> {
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
