import type { SocialProvider } from '../cloud'

export interface LocalIdentity {
  readonly email: string
  readonly displayName: string
}

export interface LocalMail {
  readonly to: string
  /** Sets the new password. Fails with "expired-action-code", "invalid-action-code" or "weak-password". */
  readonly resetPassword: (password: string) => Promise<void>
}

/** Views of the local cloud. They replace the sign-in providers and the e-mail that it does not have. */
export interface LocalPrompts {
  /** Asks whom to sign in as at Google or Apple. Undefined when the user cancels. */
  askIdentity(provider: SocialProvider): Promise<LocalIdentity | undefined>
  showMail(mail: LocalMail): void
}

type LoadPrompts = () => Promise<LocalPrompts>

let load: LoadPrompts = () => Promise.reject(new Error('No view asks for the local cloud.'))

/** Provides the views of the local cloud. They are loaded when they are first needed. */
export function provideLocalPrompts(provided: LoadPrompts): void {
  load = provided
}

export function localPrompts(): Promise<LocalPrompts> {
  return load()
}
