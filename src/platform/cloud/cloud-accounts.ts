export type SocialProvider = 'google' | 'apple'

export interface CloudAccount {
  readonly uid: string
  readonly email: string | null
  readonly displayName: string | null
  /** The ways in which this account can sign in and confirm its identity. */
  readonly signInMethods: readonly ('password' | SocialProvider)[]
}

export interface SignInResult {
  readonly account: CloudAccount
  readonly isNewUser: boolean
}

export interface CloudAccounts {
  current(): CloudAccount | null
  /**
   * Calls the listener with the current account at once, then after each change. Returns the function that stops it.
   */
  watch(listener: (account: CloudAccount | null) => void): () => void
  /** True when the server has ended the last session, for example after a password change. Nobody is signed in then. */
  hasEnded(): boolean
  register(email: string, password: string): Promise<SignInResult>
  signIn(email: string, password: string): Promise<SignInResult>
  /** Fails with the code "popup-closed-by-user" when the user cancels. */
  signInWith(provider: SocialProvider): Promise<SignInResult>
  /** Sends the message by e-mail. The local cloud shows it on the page instead. */
  sendPasswordReset(email: string): Promise<void>
  confirmPassword(password: string): Promise<void>
  confirmWith(provider: SocialProvider): Promise<void>
  signOut(): Promise<void>
  idToken(): Promise<string | null>
}
