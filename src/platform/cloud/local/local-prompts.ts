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

let prompts: LocalPrompts | null = null

/** A view offers to ask and show. */
export function provideLocalPrompts(provided: LocalPrompts): void {
  prompts = provided
}

export function localPrompts(): LocalPrompts {
  if (!prompts) throw new Error('No view asks for the local cloud.')
  return prompts
}
