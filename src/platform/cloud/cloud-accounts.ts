export type SocialProvider = 'google' | 'apple'

export interface CloudAccount {
  readonly uid: string
  readonly email: string | null
  readonly displayName: string | null
  /** How this account can prove who it is. */
  readonly signInMethods: readonly ('password' | SocialProvider)[]
}

export interface SignInResult {
  readonly account: CloudAccount
  readonly isNewUser: boolean
}

export interface CloudAccounts {
  current(): CloudAccount | null
  /** Tells the present state at once, then each change. Answers the way to stop. */
  watch(listener: (account: CloudAccount | null) => void): () => void
  /** Whether the server has ended the last sign-in, say after a new password. Nobody is signed in then. */
  hasEnded(): boolean
  register(email: string, password: string): Promise<SignInResult>
  signIn(email: string, password: string): Promise<SignInResult>
  /** Fails with the code "popup-closed-by-user" when the user turns back. */
  signInWith(provider: SocialProvider): Promise<SignInResult>
  /** The message is sent by mail; the local cloud shows it on the page instead. */
  sendPasswordReset(email: string): Promise<void>
  confirmPassword(password: string): Promise<void>
  confirmWith(provider: SocialProvider): Promise<void>
  signOut(): Promise<void>
  idToken(): Promise<string | null>
}
