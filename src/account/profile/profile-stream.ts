import { createStore } from '../../basics/store'
import type { CloudDocument } from '../../platform/cloud/cloud'
import { cloud } from '../../platform/cloud/current-cloud'
import { logError } from '../../platform/log'
import { setProfileCountry } from '../../services/colour-analytics'
import { forgetDeviceCopy, readDeviceCopy, writeDeviceCopy } from './device-copy'
import { profileOwner } from './profile-repository'
import { profileFromCloud, type UserProfile } from './user-profile'

export type ProfileState =
  | { readonly status: 'loading' | 'failed' | 'none'; readonly profile: null }
  | { readonly status: 'loaded'; readonly profile: UserProfile }

const noProfile = (status: 'loading' | 'failed' | 'none'): ProfileState => ({ status, profile: null })

/** The profile of the signed-in user, kept up to date with the cloud. */
export const userProfileStream = createStore<ProfileState>(noProfile('loading'))

function show(state: ProfileState): void {
  userProfileStream.setState(state, true)
  setProfileCountry(state.profile?.country)
}

let stopWatching = () => {}

/** Follows the current user's profile. Called when the user changes, and to retry after a failure. */
export function watchUserProfile(): void {
  stopWatching()
  const uid = profileOwner()?.uid
  show(noProfile(uid ? 'loading' : 'none'))
  if (uid) showDeviceCopy(uid) // the cloud may take long to answer
  stopWatching = uid
    ? cloud().documents.watch(`users/${uid}`, (document) => handleDocument(document, uid), showFailure)
    : () => {}
}

function handleDocument({ data, fromCache, hasPendingWrites }: CloudDocument, uid: string): void {
  // Only the server can tell that a profile is missing: without a connection, the answer may simply be empty.
  if (hasPendingWrites || (fromCache && !data)) {
    showDeviceCopy(uid)
  } else if (data) {
    show({ status: 'loaded', profile: profileFromCloud(data, uid) })
    writeDeviceCopy(data, uid).catch((error) =>
      logError('UserProfileRepository.watchUserProfile cache put failed: ', error),
    )
  } else {
    show(noProfile('none'))
    forgetDeviceCopy().catch(() => {}) // the next answer tries again
  }
}

function showDeviceCopy(uid: string): void {
  const copy = userProfileStream.getState().status === 'loading' ? readDeviceCopy(uid) : null
  if (copy) show({ status: 'loaded', profile: profileFromCloud(copy, uid) })
}

/** A profile that is already shown stays. */
function showFailure(error: unknown): void {
  logError('Error in user profile stream: ', error)
  if (userProfileStream.getState().status === 'loading') show(noProfile('failed'))
}
