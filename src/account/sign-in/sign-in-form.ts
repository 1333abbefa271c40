/*
 * Checks the entries of the account form and sends them to the cloud. The check returns a text key
 * for each wrong field, and the purpose picks one of three cloud calls. Signing in and registering
 * pass the resulting account on to a completion step. Submitting does not repeat the check.
 */
import { cloud } from '../../platform/cloud/current-cloud'
import { completeAccountCreated, completeEmailSignIn } from './sign-in-completion'

/** The current purpose of the form. */
export type SignInPurpose = 'signIn' | 'register' | 'resetPassword'

interface SignInEntries {
  readonly email: string
  readonly password: string
}

/** Keys of the error texts beside the fields. */
export type EntryErrors = { readonly [Field in keyof SignInEntries]?: string }

const shortestPassword = 6

export function findEntryErrors(purpose: SignInPurpose, { email, password }: SignInEntries): EntryErrors {
  return {
    email: emailError(email),
    password: purpose === 'resetPassword' ? undefined : passwordError(password, purpose === 'register'),
  }
}

export function emailError(email: string): string | undefined {
  if (!email.trim()) return 'login.email_missing'
  return /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email.trim()) ? undefined : 'login.email_invalid'
}

export function passwordError(password: string, isNew: boolean): string | undefined {
  if (!password) return 'login.password_missing'
  // Length counts only for a new password: "abc" is accepted when signing in but not when
  // registering.
  return isNew && password.length < shortestPassword ? 'login.password_short' : undefined
}

/** Throws the cloud's error. */
export async function submitEntries(
  purpose: SignInPurpose,
  { email, password }: SignInEntries,
  isShown: () => boolean,
): Promise<void> {
  const { accounts } = cloud()
  const address = email.trim()
  // A reset yields no account, so there is nothing to complete and `isShown` stays unused.
  if (purpose === 'resetPassword') return accounts.sendPasswordReset(address)
  if (purpose === 'register')
    return completeAccountCreated((await accounts.register(address, password)).account, isShown)
  return completeEmailSignIn((await accounts.signIn(address, password)).account, isShown)
}
