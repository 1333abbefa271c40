/*
 * Builds the errors of the account functions: a code is looked up in a table of sentences for the
 * user and travels on beside the sentence.
 */
import { CloudError, type CloudErrorCode } from './cloud-error'

/**
 * Keys must equal the codes exactly, without a prefix. Different codes may share a sentence, as
 * the two that ask the user to sign in again do.
 */
const messages: Readonly<Record<CloudErrorCode, string>> = {
  'invalid-email': 'The email address is not valid.',
  'email-already-in-use': 'This email address already has an account.',
  'weak-password': 'A password needs at least 6 characters.',
  'user-not-found': 'There is no account with this email address.',
  'user-disabled': 'This account has been disabled.',
  'wrong-password': 'The password is not correct.',
  'invalid-credential': 'The email address or the password is not correct.',
  'missing-password': 'Please enter the password.',
  'too-many-requests': 'Too many attempts. Please wait a few minutes.',
  'network-request-failed': 'There is no network connection.',
  'account-exists-with-different-credential': 'The account with this email address signs in another way.',
  'popup-closed-by-user': 'The sign-in was cancelled.',
  'popup-blocked': 'The browser blocked the sign-in window.',
  'no-current-user': 'Nobody is signed in.',
  'user-mismatch': 'This is another account.',
  'user-token-expired': 'Please sign in again.',
  'requires-recent-login': 'Please sign in again.',
  'operation-not-allowed': 'This way to sign in is not switched on.',
  'invalid-action-code': 'This link is invalid or has already been used.',
  'expired-action-code': 'This link has expired.',
}

/** An error whose message can be shown to the user. */
export function accountError(code: CloudErrorCode, fallbackMessage = ''): CloudError {
  // Any string is a valid code, so the lookup can miss although its type says otherwise; then the
  // caller's fallback is used. The code itself is kept unchanged.
  return new CloudError(code, messages[code] ?? fallbackMessage)
}
