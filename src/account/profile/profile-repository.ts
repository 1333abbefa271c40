/*
 * Reads and writes user profiles in the cloud and keeps the copy on this device in step. Writes go
 * to the cloud first and reach the device only after they succeed, so the copy does not run ahead
 * of a failed write. Guests have no profile: reads give null for them, while writes either do
 * nothing or throw. Functions that go through `profileOrNone` turn errors into null, whereas the
 * saving functions pass them on to the caller.
 */
import { readTextList, type StoredRecord } from '../../basics/record-readers'
import { type CloudAccount, type CloudRecord, FieldChange } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { withDeadline, writeTimeoutSeconds } from '../../platform/cloud/deadline'
import { signedInUser } from '../../platform/cloud/session'
import { currentDeviceModel } from '../../platform/device/device-information'
import { log, logError } from '../../platform/log'
import { changeDeviceCopy, forgetDeviceCopy, readDeviceCopy, writeDeviceCopy } from './device-copy'
import {
  copyProfileWith,
  guestUserId,
  newUserProfile,
  onboardingFields,
  type ProfileChanges,
  profileFromCloud,
  profileToCloudUpdate,
  type UserProfile,
} from './user-profile'

/** The signed-in user. Null for guests, who have no profile. */
export function profileOwner(): CloudAccount | null {
  const user = signedInUser()
  return user?.uid === guestUserId ? null : user
}

/**
 * Null has several meanings here: no signed-in user, a guest, no document, or a failed read.
 */
export async function fetchProfile(): Promise<UserProfile | null> {
  const owner = profileOwner()
  return owner && fetchProfileByUid(owner.uid)
}

/** Reads the profile from the server, and adds this device to its list of devices. */
function fetchProfileByUid(uid: string): Promise<UserProfile | null> {
  return profileOrNone('Error fetching/caching user profile from Firestore: ', async () => {
    log(`Fetching user profile from Firestore for UID: ${uid}`)
    const { data } = await cloud().documents.get(documentOf(uid), 'server')
    if (!data) {
      log(`User profile document not found in Firestore for UID: ${uid}`)
      // The server has answered that there is no document, so the copy is outdated and must go.
      // After a failed read this line is not reached and the copy stays.
      await forgetDeviceCopy()
      return null
    }
    const deviceModels = readTextList(data.deviceModels)
    const model = currentDeviceModel()
    // Writes only when the model is new. With a stored list of "Chrome on Android", a fetch in
    // Firefox on Windows appends one entry, and the next fetch there writes nothing.
    if (model && !deviceModels.includes(model)) {
      deviceModels.push(model)
      log(`New device model "${model}" detected for user ${uid}. Will update Firestore.`)
      await write(uid, { deviceModels })
      log(`Updated device models in Firestore for UID: ${uid}`)
    }
    // Includes the model that was just added, so the copy and the returned profile match the cloud
    // without a second read.
    const record = { ...data, deviceModels }
    await writeDeviceCopy(record, uid)
    return profileFromCloud(record, uid)
  })
}

/** Updates the copy on this device after a sign-in. */
export async function refreshProfileFromCloud(): Promise<UserProfile | null> {
  const uid = profileOwner()?.uid
  if (!uid) return null
  return profileOrNone('Error updating profile via UserProfileRepository: ', async () => {
    const { data } = await cloud().documents.get(documentOf(uid))
    // Unlike `fetchProfile`, this leaves the copy on the device alone when no document is found.
    if (!data) return null
    await writeDeviceCopy(data, uid)
    log(`Saving user profile to local cache for ID: ${uid}`)
    return profileFromCloud(data, uid)
  })
}

/** Never throws: logs errors and returns null. */
async function profileOrNone(
  failure: string,
  read: () => Promise<UserProfile | null>,
): Promise<UserProfile | null> {
  try {
    // The `await` is needed: without it a rejected promise would leave the function before the
    // catch block could handle it.
    return await read()
  } catch (error) {
    logError(failure, error)
    return null
  }
}

/** Never throws: without a profile, the onboarding creates one. */
export function createUserProfile(user: CloudAccount): Promise<UserProfile | null> {
  log(`Creating new user profile for UID: ${user.uid}`)
  return profileOrNone(`Error creating user profile for UID: ${user.uid}. Error: `, async () => {
    const model = currentDeviceModel()
    // An empty name also falls back to "New User", because `||` is used and not `??`.
    const profile = newUserProfile({
      id: user.uid,
      displayName: user.displayName || 'New User',
      email: user.email,
      deviceModels: model ? [model] : [],
    })
    await saveUserProfile(profile)
    log(`Created the user profile for UID: ${user.uid}`)
    return profile
  })
}

/** Writes the whole record. Use `saveProfileChanges` for an existing profile. */
export async function saveUserProfile(profile: UserProfile): Promise<void> {
  // A guest's profile is skipped silently here, while `saveProfileChanges` throws for one.
  if (profile.id === guestUserId) return
  const record = profileToCloudUpdate(profile)
  try {
    await write(profile.id, record)
  } catch (error) {
    logError('saveUserProfile Firestore error: ', error)
    throw error
  }
  log(`Saving user profile to local cache for ID: ${profile.id}`)
  await changeDeviceCopy(record, profile.id)
}

/**
 * Returns the stored profile or creates one, and throws if neither works. `createUserProfile`
 * reports a failure as null, which becomes an error here because callers rely on getting a
 * profile.
 */
export async function ensureUserProfile(user: CloudAccount): Promise<UserProfile> {
  if (user.uid === guestUserId) throw new Error('A signed-in user is required.')
  const record = await storedRecord(user.uid)
  if (record) {
    await writeDeviceCopy(record, user.uid)
    return profileFromCloud(record, user.uid)
  }
  const created = await createUserProfile(user)
  if (!created) throw new Error('Could not create the user profile.')
  return created
}

/** The profile on the server, or the copy on this device when there is no connection. */
async function storedRecord(uid: string): Promise<StoredRecord | null> {
  try {
    return (await cloud().documents.get(documentOf(uid), 'server')).data
  } catch (error) {
    // Only a lost connection allows the copy to be used. If there is no copy, the error is thrown
    // and not turned into null, because `ensureUserProfile` takes null as proof that no profile
    // exists and would create a new one over it.
    const copy = error instanceof CloudError && error.code === 'unavailable' ? readDeviceCopy(uid) : null
    if (copy) return copy
    throw error
  }
}

/** Writes only these fields, so that newer values of others are not overwritten. */
export async function saveProfileChanges(uid: string, changes: ProfileChanges): Promise<void> {
  if (!uid || uid === guestUserId) throw new Error('A signed-in user profile is required.')
  await write(uid, changes)
  await changeDeviceCopy(changes, uid)
}

/**
 * Works for new and existing users, since the profile is created first if needed. Guests are
 * refused by `ensureUserProfile`.
 */
export async function saveOnboardingProfile(answers: ProfileChanges): Promise<UserProfile> {
  const user = signedInUser()
  if (!user) throw new Error('A signed-in user is required.')
  const profile = copyProfileWith(await ensureUserProfile(user), { ...answers, email: user.email })
  // Only the onboarding fields are written, so a list such as `designs` that another device wrote
  // stays untouched.
  await saveProfileChanges(profile.id, onboardingFields(profile))
  return profile
}

/** Throws when the user has no profile yet. */
export async function updateEmail(email: string): Promise<void> {
  const uid = profileOwner()?.uid
  if (!uid) return
  log(`Updating the e-mail address of user ${uid}`)
  try {
    const change = { email, lastUpdated: FieldChange.serverTime }
    await withDeadline(cloud().documents.update(documentOf(uid), change), writeTimeoutSeconds())
    // Without this check, a missing copy would be replaced by a record that has little more than
    // the address.
    if (readDeviceCopy(uid)) await changeDeviceCopy({ email }, uid)
    log(`Email updated successfully for user ${uid}`)
  } catch (error) {
    logError('Error updating user email: ', error)
    throw error
  }
}

const documentOf = (uid: string) => `users/${uid}`

/**
 * Merging keeps the fields that are not named and creates the document if it does not exist. The
 * server's time is spread last, so it wins over a `lastUpdated` in the fields.
 */
async function write(uid: string, fields: CloudRecord): Promise<void> {
  const change = { ...fields, lastUpdated: FieldChange.serverTime }
  await withDeadline(cloud().documents.set(documentOf(uid), change, { merge: true }), writeTimeoutSeconds())
}
