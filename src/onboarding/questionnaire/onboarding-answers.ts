import type { UserProfile, WeavingExpertise } from '../../account/profile/user-profile'
import { createStore } from '../../basics/store'
import { log } from '../../platform/log'
import { whenOwnerLeaves } from '../../platform/storage/own-entries'
import { translateKey } from '../../ui/language/language'

export interface OnboardingData {
  readonly displayName: string | null
  /** In English, whatever the language of the list. */
  readonly country: string | null
  readonly weavingExpertise: WeavingExpertise
  /** "cm" or "inches". */
  readonly preferredHeightMetric: string
  /** "g" or "oz". */
  readonly preferredWeightMetric: string
  readonly isBusinessUser: boolean
  readonly businessUrl: string | null
}

/** The answers so far, in a store because each page unmounts. */
export const onboardingDataProvider = createStore<OnboardingData>({
  displayName: null,
  country: null,
  weavingExpertise: 'unknown',
  preferredHeightMetric: 'cm',
  preferredWeightMetric: 'g',
  isBusinessUser: false,
  businessUrl: null,
})

whenOwnerLeaves({
  forget: () => onboardingDataProvider.setState(onboardingDataProvider.getInitialState(), true),
})

export function changeAnswers(changes: Partial<OnboardingData>): void {
  const trimmed = Object.entries(changes).map(([field, value]) => [
    field,
    typeof value === 'string' ? value.trim() : value,
  ])
  onboardingDataProvider.setState(Object.fromEntries(trimmed))
}

/**
 * Fills the answers from an existing profile. Answers that were typed before it arrived are kept: `before` are the
 * initial ones.
 */
export function initFromProfile(profile: UserProfile, before = onboardingDataProvider.getState()): void {
  log(`Initializing OnboardingData from profile: ${profile.id}`)
  const { displayName, country, weavingExpertise, preferredHeightMetric } = profile
  const { preferredWeightMetric, isBusinessUser, businessUrl } = profile
  const known: OnboardingData = {
    displayName,
    country,
    weavingExpertise,
    preferredHeightMetric,
    preferredWeightMetric,
    isBusinessUser,
    businessUrl,
  }
  const now = onboardingDataProvider.getState()
  const fields = Object.keys(known) as (keyof OnboardingData)[]
  const typed = fields.filter((field) => now[field] !== before[field]).map((field) => [field, now[field]])
  onboardingDataProvider.setState({ ...known, ...Object.fromEntries(typed) })
}

/** The message for a user who tries to continue without a name or a country. */
export function missingAnswer({ displayName, country }: OnboardingData): string | null {
  if (!displayName?.trim())
    return translateKey('onboarding.validation.nameRequired', 'Please enter your name to continue.')
  if (!country?.trim())
    return translateKey('onboarding.validation.countryRequired', 'Please select your country to continue.')
  return null
}
