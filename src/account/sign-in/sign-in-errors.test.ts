/*
 * Checks the way from a thrown error to its title and text, the choice between dialog and short
 * message, and the contact action.
 */
import { expect, test, vi } from 'vitest'
import { CloudError } from '../../platform/cloud/cloud-error'
import { hideMessage, shownMessage } from '../../ui/messages/messages'
import {
  describeSignInError,
  presentSignInError,
  runSignInErrorAction,
  signInErrorTitle,
} from './sign-in-errors'

// 'Network gone, password lost' holds two known words, and 'network' wins as the earlier entry.
// The code 'toString' must not find the method that objects inherit.
test.each([
  [new CloudError('wrong-password'), 'Incorrect Credentials', 'Incorrect password. Please try again.'],
  [
    new CloudError('odd', 'Network gone, password lost'),
    'Authentication Error',
    'Network error. Please check your connection and try again.',
  ],
  [new CloudError('odd', 'Strange'), 'Authentication Error', 'Authentication error: Strange'],
  [new CloudError('toString', ''), 'Authentication Error', 'An unexpected error occurred. Please try again.'],
  [
    new DOMException('', 'TimeoutError'),
    'Error',
    'Request timed out. Please check your connection and try again.',
  ],
  [new TypeError('x is not a function'), 'Error', 'An unexpected error occurred. Please try again.'],
])('%s', (error, title, message) => {
  const info = describeSignInError(error)
  expect([signInErrorTitle(info.code), info.message]).toEqual([title, message])
})

// 'wrong-password' gets its dialog through its action label, 'operation-not-allowed' through the
// fixed list, and 'invalid-email' has neither.
test.each([
  ['wrong-password', true],
  ['user-disabled', true],
  ['operation-not-allowed', true],
  ['invalid-email', false],
])('%s asks in a dialog: %s', (code, inDialog) => {
  const openDialog = vi.fn()
  hideMessage()
  presentSignInError(new CloudError(code), openDialog)
  // The two values must agree: either a dialog opens or a message appears.
  expect([openDialog.mock.calls.length > 0, shownMessage.getState() === null]).toEqual([inDialog, inDialog])
})

test('support can be reached', () => {
  runSignInErrorAction(describeSignInError(new CloudError('user-disabled')))
  expect(shownMessage.getState()?.text).toBe('Please email support@orvane.example for assistance')
})
