/*
 * Checks what passLoginGate returns and which message it shows, for each status of the profile and
 * for a visitor who is not signed in.
 */
import { expect, test } from 'vitest'
import type { Cloud } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { hideMessage, shownMessage } from '../../ui/messages/messages'
import { type ProfileState, userProfileStream } from '../profile/profile-stream'
import { newUserProfile } from '../profile/user-profile'
import { passLoginGate } from './login-gate'

const ann = newUserProfile({ id: 'ann', displayName: 'Ann' })

// The first row leaves a loaded profile in the store, so a missing account must count for more
// than a profile. A row without a message expects to pass.
test.each<[signedIn: boolean, ProfileState, message: string | undefined, tone?: string]>([
  [false, { status: 'loaded', profile: ann }, 'Please log in to use this feature.', 'orange'],
  [true, { status: 'loading', profile: null }, 'Loading user profile...', 'orange'],
  [true, { status: 'failed', profile: null }, 'Could not load user profile.', 'red'],
  [true, { status: 'none', profile: null }, 'Please log in to use this feature.', 'red'],
  [true, { status: 'loaded', profile: ann }, undefined],
])('signed in: %s, profile: %o', (signedIn, state, message, tone) => {
  connectCloud({
    accounts: { current: () => (signedIn ? { uid: 'ann' } : null) },
    documents: { watch: () => () => {} },
  } as unknown as Cloud)
  // The message outlives a row, and the last one expects none.
  hideMessage()
  userProfileStream.setState(state, true)
  // Passing returns the very profile from the store, not a copy.
  expect(passLoginGate()).toBe(message ? null : ann)
  expect([shownMessage.getState()?.text, shownMessage.getState()?.tone]).toEqual([message, tone])
})
