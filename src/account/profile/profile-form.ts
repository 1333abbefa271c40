import type { LanguageCode } from '../../ui/language/language'
import type { ProfileChanges, UserProfile, WeavingExpertise } from './user-profile'

/** The values of the fields on the profile page. */
export interface ProfileEntries {
  readonly displayName: string
  readonly preferredLanguage: string
  readonly weavingExpertise: WeavingExpertise
  readonly country: string
  readonly isBusinessUser: boolean
  readonly businessUrl: string
}

export const entriesOf = (profile: UserProfile, appLanguage: LanguageCode): ProfileEntries => ({
  displayName: profile.displayName,
  preferredLanguage: profile.preferredLanguage ?? appLanguage,
  weavingExpertise: profile.weavingExpertise,
  country: profile.country ?? '',
  isBusinessUser: profile.isBusinessUser,
  businessUrl: profile.businessUrl ?? '',
})

/** Whether each of the required fields is missing. */
export const missingEntries = ({ displayName, weavingExpertise }: ProfileEntries) => ({
  displayName: !displayName.trim(),
  weavingExpertise: weavingExpertise === 'unknown',
})

/** Only the values that differ from the stored profile. An empty optional field becomes null. */
export function changesOf(profile: UserProfile, entries: ProfileEntries): ProfileChanges {
  const answers = {
    ...entries,
    displayName: entries.displayName.trim(),
    country: entries.country.trim() || null,
    businessUrl: entries.businessUrl.trim() || null,
  }
  const changed = Object.entries(answers).filter(
    ([field, answer]) => profile[field as keyof ProfileEntries] !== answer,
  )
  return Object.fromEntries(changed)
}
