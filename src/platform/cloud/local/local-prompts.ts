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

/** What the local cloud must ask or tell the person in front of it, since it knows no provider and no mail. */
export interface LocalPrompts {
  /** Who the user wants to be at Google or Apple: undefined when the user turns back. */
  askIdentity(provider: SocialProvider): Promise<LocalIdentity | undefined>
  showMail(mail: LocalMail): void
}

type LoadPrompts = () => Promise<LocalPrompts>

let load: LoadPrompts = () => Promise.reject(new Error('No view asks for the local cloud.'))

/** A view offers to ask and show. It is loaded when it is first needed. */
export function provideLocalPrompts(provided: LoadPrompts): void {
  load = provided
}

export function localPrompts(): Promise<LocalPrompts> {
  return load()
}
