import { normalizeCloudTimestamps } from '../../basics/cloud-time'
import {
  isRecord,
  readInt,
  readMember,
  readRecordText,
  readTextList,
  readTime,
  type StoredRecord,
} from '../../basics/record-readers'
import { type CloudRecord, CloudTime, FieldChange } from '../../platform/cloud/cloud'

export const weavingExpertises = ['beginner', 'intermediate', 'advanced', 'unknown'] as const
export type WeavingExpertise = (typeof weavingExpertises)[number]

/** The user id of people who look around without an account. They have no profile. */
export const guestUserId = 'guest_user'

/** A user's profile. Fields are read on access, so that those of newer versions are preserved. */
export class UserProfile {
  constructor(readonly record: StoredRecord) {}

  get id() {
    return readRecordText(this.record.id) ?? ''
  }
  get displayName() {
    return readRecordText(this.record.displayName) ?? ''
  }
  get email() {
    return readRecordText(this.record.email)
  }
  get country() {
    return readRecordText(this.record.country)
  }
  get preferredLanguage() {
    return readRecordText(this.record.preferredLanguage)
  }
  get weavingExpertise(): WeavingExpertise {
    return readMember(weavingExpertises, this.record.weavingExpertise, 'unknown')
  }
  get preferredHeightMetric() {
    return readRecordText(this.record.preferredHeightMetric) ?? 'cm'
  }
  get preferredWeightMetric() {
    return readRecordText(this.record.preferredWeightMetric) ?? 'g'
  }
  get isBusinessUser() {
    const value = this.record.isBusinessUser
    return typeof value === 'string' ? value.toLowerCase() === 'true' : value === true
  }
  get businessUrl() {
    return readRecordText(this.record.businessUrl)
  }
  get businessProfile(): StoredRecord | null {
    return isRecord(this.record.businessProfile) ? this.record.businessProfile : null
  }

  get likedDesignIds() {
    return readTextList(this.record.likedDesignIds)
  }
  get followingDesignerIds() {
    return readTextList(this.record.followingDesignerIds)
  }
  get savedCollectionIds() {
    return readTextList(this.record.savedCollectionIds)
  }
  get designs() {
    return readTextList(this.record.designs)
  }
  get deviceModels() {
    return readTextList(this.record.deviceModels)
  }

  get joinedAt() {
    return readTime(this.record.joinedAt, new Date())
  }
  get lastUpdated() {
    return this.#timeOrNone('lastUpdated')
  }
  get deletionRequestedAt() {
    return this.#timeOrNone('deletionRequestedAt')
  }
  get scheduledDeletionDate() {
    return this.#timeOrNone('scheduledDeletionDate')
  }

  get sharingId() {
    return readRecordText(this.record.sharingId)
  }
  get sharingIdGeneratedAt() {
    return this.#timeOrNone('sharingIdGeneratedAt')
  }
  get sharingCardVersion() {
    return readInt(this.record.sharingCardVersion, 0)
  }

  /** An unreadable time becomes the current one, because it still says that the event has happened. */
  #timeOrNone(key: string): Date | null {
    return this.record[key] == null ? null : readTime(this.record[key], new Date())
  }
}

/** The profile of a new user: these fields, and defaults for the others. */
export function newUserProfile(
  given: { readonly id: string; readonly displayName: string } & StoredRecord,
): UserProfile {
  return new UserProfile({
    email: null,
    likedDesignIds: [],
    followingDesignerIds: [],
    savedCollectionIds: [],
    joinedAt: new Date(),
    designs: [],
    lastUpdated: null,
    preferredLanguage: null,
    country: null,
    weavingExpertise: 'beginner',
    preferredHeightMetric: 'cm',
    preferredWeightMetric: 'g',
    deviceModels: [],
    isBusinessUser: false,
    businessUrl: null,
    ...given,
  })
}

export function profileFromCloud(record: StoredRecord, uid: string): UserProfile {
  return new UserProfile({ ...record, id: uid })
}

/** The whole record for the cloud, without the fields that only the server and the push service write. */
export function profileToCloudUpdate({ record, joinedAt, weavingExpertise }: UserProfile): CloudRecord {
  const { fcmTokens, sharingId, sharingIdGeneratedAt, sharingCardVersion, ...own } = record
  return {
    ...own,
    joinedAt: CloudTime.fromDate(joinedAt),
    lastUpdated: FieldChange.serverTime,
    weavingExpertise,
  }
}

/** The copy that is stored on this device. */
export function profileToLocalCache(record: StoredRecord, uid: string): CloudRecord {
  return { ...normalizeCloudTimestamps(record, { maps: true, lists: true }), id: uid }
}

/** The fields that users can change. Null when they gave no answer. */
export type ProfileChanges = {
  readonly [Field in (typeof editableFields)[number] | 'preferredLanguage']?: UserProfile[Field] | null
}

const editableFields = [
  'displayName',
  'email',
  'country',
  'weavingExpertise',
  'preferredHeightMetric',
  'preferredWeightMetric',
  'isBusinessUser',
  'businessUrl',
] as const

/** The profile with new values. Null and undefined keep the old one. */
export function copyProfileWith(profile: UserProfile, changes: ProfileChanges): UserProfile {
  const given = Object.entries(changes).filter(([, value]) => value != null)
  return new UserProfile({ ...profile.record, ...Object.fromEntries(given) })
}

/** The fields that users can edit, as they are stored. Leaves out an unknown e-mail address. */
export function onboardingFields(profile: UserProfile): CloudRecord {
  const fields = editableFields.map((field) => [field, profile[field]])
  return Object.fromEntries(fields.filter(([field, value]) => field !== 'email' || value !== null))
}

/** The response to a request for the user's sharing card, if the profile already contains it. Else null. */
export function sharingCardFromProfile(profile: UserProfile | null): CloudRecord | null {
  const sharingId = profile?.sharingId?.trim()
  if (!profile || !sharingId || profile.sharingCardVersion <= 0) return null
  const displayName = profile.displayName.trim()
  return {
    success: true,
    sharingId,
    cardVersion: profile.sharingCardVersion,
    fromProfileCache: true,
    contactCard: displayName ? { sharingId, displayName } : { sharingId },
  }
}
