import { sharingCardFromProfile, type UserProfile } from '../../account/profile/user-profile'
import { isRecord, readRecordText, readTime } from '../../basics/record-readers'
import { type CloudAnswer, callCloudFunction } from '../../platform/cloud/cloud-functions'

/** Somebody to whom the user sends designs. */
export interface SharingContact {
  readonly contactUid: string
  readonly displayName: string
  readonly sharingId: string
}

/** The user's own card. A profile that holds one answers by itself. */
export const ensureSharingCard = async (profile: UserProfile | null): Promise<CloudAnswer> =>
  sharingCardFromProfile(profile) ?? callCloudFunction('ensureSharingCard')

/** In the server's order. Empty when it does not answer. */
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
