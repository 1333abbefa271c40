/*
 * Turns whatever a sign-in threw into a tone, an icon, a text and perhaps an action, and decides
 * where the user sees it. A CloudError is looked up by its code, then by words in its message;
 * other errors are judged by their string form. presentSignInError passes the result to a dialog
 * or a short message, whose action ends in runSignInErrorAction. The caller supplies the function
 * that opens the dialog, so this module need not import the dialog's module, which imports this
 * one.
 */
import AccessTime from '@mui/icons-material/AccessTime'
import AppBlocking from '@mui/icons-material/AppBlocking'
import Block from '@mui/icons-material/Block'
import Cancel from '@mui/icons-material/Cancel'
import DomainDisabled from '@mui/icons-material/DomainDisabled'
import Email from '@mui/icons-material/Email'
import ErrorIcon from '@mui/icons-material/Error'
import Link from '@mui/icons-material/Link'
import LinkOff from '@mui/icons-material/LinkOff'
import Lock from '@mui/icons-material/Lock'
import NotInterested from '@mui/icons-material/NotInterested'
import Password from '@mui/icons-material/Password'
import Person from '@mui/icons-material/Person'
import PersonSearch from '@mui/icons-material/PersonSearch'
import Phone from '@mui/icons-material/Phone'
import Pin from '@mui/icons-material/Pin'
import Security from '@mui/icons-material/Security'
import Settings from '@mui/icons-material/Settings'
import Shield from '@mui/icons-material/Shield'
import TimerOff from '@mui/icons-material/TimerOff'
import Token from '@mui/icons-material/Token'
import VerifiedUser from '@mui/icons-material/VerifiedUser'
import Warning from '@mui/icons-material/Warning'
import WifiOff from '@mui/icons-material/WifiOff'
import { CloudError } from '../../platform/cloud/cloud-error'
import { deployment } from '../../platform/deployment'
import { log } from '../../platform/log'
import { type MessageTone, showMessage } from '../../ui/messages/messages'

/**
 * The error dialog and the short message each map these to their own colours. Both maps are
 * Records over this type, so a new tone does not compile until both have an entry.
 */
export type SignInErrorTone = 'warning' | 'information' | 'error' | 'disabled'

export interface SignInErrorInfo {
  readonly tone: SignInErrorTone
  readonly icon: typeof ErrorIcon
  /**
   * Serves as the button text and as the key that runSignInErrorAction compares, so a changed
   * label can change what the button does. Null means no button.
   */
  readonly actionLabel: string | null
  readonly message: string
  /** Null when the error does not come from the accounts service. */
  readonly code: string | null
}

/**
 * Read by position: describeSignInError unpacks all four, and showReasonPrompt takes the message
 * by its index 3.
 */
type Description = readonly [SignInErrorTone, typeof ErrorIcon, action: string | null, message: string]

/**
 * One entry shared by three codes, so a change here shows for all three.
 */
const wrongSettings: Description = [
  'error',
  Settings,
  'Contact Support',
  'App configuration error. Please contact support.',
]

// biome-ignore format: one error a line
const descriptions: Readonly<Record<string, Description>> = {
  'invalid-email': ['warning', Email, null, 'The email address is not valid. Please check and try again.'],
  'user-disabled': ['disabled', Block, 'Contact Support', 'This account has been disabled. Please contact support for assistance.'],
  'user-not-found': ['information', PersonSearch, 'Sign Up', 'No account found with this email. Would you like to create one?'],
  'wrong-password': ['warning', Lock, 'Reset Password', 'Incorrect password. Please try again.'],
  'invalid-credential': ['warning', Shield, null, 'The credentials provided are invalid. Please check your email and password.'],
  'email-already-in-use': ['information', Person, 'Sign In', 'This email is already registered. Please sign in instead.'],
  'weak-password': ['warning', Password, null, 'Password is too weak. Please use at least 6 characters.'],
  'operation-not-allowed': ['error', NotInterested, null, 'This sign-in method is not enabled. Please use a different method.'],
  'network-request-failed': ['warning', WifiOff, 'Retry', 'Network error. Please check your internet connection and try again.'],
  'too-many-requests': ['warning', AccessTime, null, 'Too many failed attempts. Please wait a few minutes before trying again.'],
  'expired-action-code': ['warning', LinkOff, 'Resend Link', 'This link has expired. Please request a new one.'],
  'invalid-action-code': ['error', LinkOff, null, 'This link is invalid or has already been used.'],
  'user-token-expired': ['information', TimerOff, 'Sign In', 'Your session has expired. Please sign in again.'],
  'requires-recent-login': ['information', Security, 'Sign In Again', 'For security, please sign in again to continue.'],
  'account-exists-with-different-credential': ['warning', Person, null, 'An account already exists with this email using a different sign-in method.'],
  'credential-already-in-use': ['warning', Link, null, 'This credential is already associated with a different account.'],
  'provider-already-linked': ['information', Link, null, 'This sign-in method is already linked to your account.'],
  'no-such-provider': ['warning', LinkOff, null, 'This sign-in method is not linked to your account.'],
  'invalid-verification-code': ['warning', Pin, null, 'The verification code is incorrect. Please try again.'],
  'invalid-verification-id': ['warning', TimerOff, 'Retry', 'The verification session has expired. Please try again.'],
  'quota-exceeded': ['warning', Warning, null, 'Service quota exceeded. Please try again later.'],
  'maximum-second-factor-count-exceeded': ['error', Security, null, 'Maximum number of second factors reached.'],
  'invalid-email-verified': ['warning', Email, 'Resend Email', 'Email verification failed. Please try again.'],
  'missing-email': ['warning', Email, null, 'Please provide an email address.'],
  'multi-factor-auth-required': ['information', Security, null, 'Additional authentication is required.'],
  'unsupported-first-factor': ['error', NotInterested, null, 'This sign-in method is not supported for multi-factor authentication.'],
  'popup-blocked': ['warning', Block, 'Allow Popups', 'Sign-in popup was blocked. Please allow popups and try again.'],
  'popup-closed-by-user': ['information', Cancel, null, 'Sign-in was cancelled. Please try again.'],
  'unauthorized-domain': ['error', DomainDisabled, null, 'This domain is not authorized for sign-in.'],
  'app-not-authorized': ['error', AppBlocking, null, 'This app is not authorized to use Firebase Authentication.'],
  'captcha-check-failed': ['warning', VerifiedUser, 'Retry', 'reCAPTCHA verification failed. Please try again.'],
  'invalid-custom-token': ['error', Token, null, 'Custom token format is incorrect. Please contact support.'],
  'custom-token-mismatch': ['error', ErrorIcon, null, 'Custom token corresponds to a different project.'],
  'missing-android-pkg-name': wrongSettings,
  'missing-ios-bundle-id': wrongSettings,
  'missing-continue-uri': wrongSettings,
  'unauthorized-continue-uri': ['error', LinkOff, null, 'The continue URL is not authorized.'],
  'invalid-dynamic-link-domain': ['error', LinkOff, null, 'Invalid dynamic link domain configuration.'],
  'missing-phone-number': ['warning', Phone, null, 'Please provide a phone number.'],
  'invalid-phone-number': ['warning', Phone, null, 'The phone number format is invalid.'],
  'missing-verification-code': ['warning', Pin, null, 'Please enter the verification code.'],
  'session-expired': ['warning', TimerOff, 'Resend Code', 'The SMS code has expired. Please resend the code.'],
  'tenant-id-mismatch': ['error', ErrorIcon, null, 'Tenant ID mismatch. Please contact support.'],
  'unsupported-tenant-operation': ['error', NotInterested, null, 'This operation is not supported for multi-tenant projects.'],
}

/** For codes without a description: the first entry whose word appears in the error's message. */
// biome-ignore format: one error a line
const descriptionsByWord: readonly (readonly [word: string, Description])[] = [
  ['network', ['warning', WifiOff, 'Retry', 'Network error. Please check your connection and try again.']],
  ['timeout', ['warning', TimerOff, 'Retry', 'Request timed out. Please try again.']],
  ['password', ['warning', Lock, null, 'Password error. Please check your password and try again.']],
  ['email', ['warning', Email, null, 'Email error. Please check your email address.']],
]

/**
 * The last resort for a CloudError with an unlisted code and no message, and for other errors
 * whose text is not recognised.
 */
const unexpected: Description = ['error', ErrorIcon, null, 'An unexpected error occurred. Please try again.']

export function describeSignInError(error: unknown): SignInErrorInfo {
  const [tone, icon, actionLabel, message] =
    error instanceof CloudError ? describeCloudError(error) : describeOtherError(String(error))
  // Later steps rely on the null: the title becomes 'Error' and no dialog opens.
  return { tone, icon, actionLabel, message, code: error instanceof CloudError ? error.code : null }
}

function describeCloudError({ code, message }: CloudError): Description {
  // Own keys only: a plain index would find inherited members for a code such as 'toString' and
  // return a function instead of a tuple.
  if (Object.hasOwn(descriptions, code)) return descriptions[code]
  if (!message) return unexpected
  // The message is put in lower case, so the words in the table must be lower case too. 'Network
  // gone, password lost' contains two of them and gives the network text, since that entry comes
  // first.
  const found = descriptionsByWord.find(([word]) => message.toLowerCase().includes(word))
  // Without a known word the message itself is shown: 'Strange' becomes 'Authentication error:
  // Strange'.
  return found?.[1] ?? ['error', ErrorIcon, null, `Authentication error: ${message}`]
}

/**
 * Works on String(error), so the error's name counts as well as its message: a DOMException named
 * 'TimeoutError' without a message gives 'TimeoutError' and matches the second test.
 */
function describeOtherError(text: string): Description {
  if (text.includes('PlatformException'))
    return ['warning', Phone, null, 'A platform error occurred. Please try again or restart the app.']
  // Matches 'TimeoutException' and 'TimeoutError', but not 'Timeout' alone. A text that also
  // contains 'PlatformException' has already been answered above.
  if (/Timeout(Exception|Error)/.test(text))
    return ['warning', TimerOff, 'Retry', 'Request timed out. Please check your connection and try again.']
  return unexpected
}

/**
 * Covers fewer codes than the descriptions. A code with a description but no title, such as
 * 'popup-blocked', is headed 'Authentication Error'.
 */
const titles: Readonly<Record<string, string>> = {
  'invalid-email': 'Invalid Email',
  'missing-email': 'Invalid Email',
  'user-disabled': 'Account Disabled',
  'user-not-found': 'Account Not Found',
  'wrong-password': 'Incorrect Credentials',
  'invalid-credential': 'Incorrect Credentials',
  'email-already-in-use': 'Email In Use',
  'weak-password': 'Weak Password',
  'network-request-failed': 'Connection Error',
  'too-many-requests': 'Too Many Attempts',
  'requires-recent-login': 'Session Expired',
  'user-token-expired': 'Session Expired',
}

export function signInErrorTitle(code: string | null): string {
  if (code === null) return 'Error'
  return Object.hasOwn(titles, code) ? titles[code] : 'Authentication Error'
}

const bannerTones: Readonly<Record<SignInErrorTone, MessageTone>> = {
  warning: 'orange',
  information: 'blue',
  error: 'lightRed',
  disabled: 'red',
}

/**
 * Codes that open a dialog even without an action. 'app-not-authorized' and
 * 'operation-not-allowed' depend on this, as their label is null; 'user-disabled' would also get
 * there by its 'Contact Support' label.
 */
const alwaysInDialog = ['user-disabled', 'app-not-authorized', 'operation-not-allowed']

/** Shows errors that need a decision in a dialog, and others as a short message. */
export function presentSignInError(error: unknown, openErrorDialog: (info: SignInErrorInfo) => void): void {
  const info = describeSignInError(error)
  const { code, tone, actionLabel, message } = info
  log(`Login failed: ${error}`)
  log(`Error code: ${code}`)
  // 'wrong-password' has the label 'Reset Password' and opens a dialog. 'invalid-email' has no
  // label and is not in the list, so it becomes a message. A TimeoutError has a label but no code,
  // so it becomes a message too, with a 'Retry' button.
  if (code && (actionLabel || alwaysInDialog.includes(code))) {
    openErrorDialog(info)
    return
  }
  // A label gets this far only when there is no code, since with one the dialog has already been
  // chosen. 'invalid-email' shows its title, a line break and its text, in orange and without a
  // button.
  showMessage(`${signInErrorTitle(code)}\n${message}`, {
    seconds: 6,
    tone: bannerTones[tone],
    action: actionLabel ? { label: actionLabel, run: () => runSignInErrorAction(info) } : undefined,
  })
}

export function runSignInErrorAction({ actionLabel }: SignInErrorInfo): void {
  // Put in lower case so that capitals do not matter: 'Contact Support' takes the first branch and
  // shows the support address.
  const action = actionLabel?.toLowerCase() ?? ''
  if (action === 'contact support')
    showMessage(`Please email ${deployment.supportAddress} for assistance`, { seconds: 5 })
  else if (!['sign up', 'reset password', 'retry'].includes(action)) log(`Unknown action: ${actionLabel}`)
}

/** Shows why the user was sent to the login page. */
export function showReasonPrompt(reason: string | null): void {
  // 'session_ended' borrows the text of 'user-token-expired', so editing that entry changes this
  // prompt too. An unlisted reason is shown as it came: 'abc' gives 'Please log in. (Reason:
  // abc)'. Null or an empty reason shows nothing.
  if (reason === 'reauth_required_by_version_check')
    showMessage('Please log in again to verify app version and security.', {
      seconds: 7,
      tone: 'lightOrange',
    })
  else if (reason === 'session_ended') showMessage(descriptions['user-token-expired'][3], { seconds: 7 })
  else if (reason) showMessage(`Please log in. (Reason: ${reason})`, { seconds: 5 })
}
