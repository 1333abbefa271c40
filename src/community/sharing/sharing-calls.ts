import { sharingCardFromProfile, type UserProfile } from '../../account/profile/user-profile'
import { isRecord, readRecordText, readTime } from '../../basics/record-readers'
import { type CloudAnswer, callCloudFunction } from '../../platform/cloud/cloud-functions'

/** A person to whom the user sends designs. */
export interface SharingContact {
  readonly contactUid: string
  readonly displayName: string
  readonly sharingId: string
}

/** Returns the user's own card. No request is needed when the profile contains it. */
export const ensureSharingCard = async (profile: UserProfile | null): Promise<CloudAnswer> =>
  sharingCardFromProfile(profile) ?? callCloudFunction('ensureSharingCard')

/** In the server's order. Empty when the server does not answer. */
export async function listSharingContacts(limit = 10): Promise<SharingContact[]> {
  const { success, contacts } = await callCloudFunction('listSharingContacts', { limit })
  if (success !== true || !Array.isArray(contacts)) return []
  return contacts
    .filter((contact) => isRecord(contact) && !readTime(contact.removedAt, null))
    .map((contact) => ({
      contactUid: readRecordText(contact.contactUid) ?? '',
      displayName: readRecordText(contact.displayNameSnapshot) ?? 'Orvane User',
      sharingId: readRecordText(contact.sharingId) ?? '',
    }))
    .filter(({ sharingId }) => sharingId !== '')
}

export const importSharingContact = (cardTextOrSharingId: string) =>
  callCloudFunction('importSharingContact', { cardTextOrSharingId })

export const removeSharingContact = (contactUid: string) =>
  callCloudFunction('removeSharingContact', { contactUid })
