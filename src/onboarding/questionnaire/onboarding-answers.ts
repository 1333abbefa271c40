import type { UserProfile, WeavingExpertise } from '../../account/profile/user-profile'
import { createStore } from '../../basics/store'
import { log } from '../../platform/log'
import { whenOwnerLeaves } from '../../platform/storage/own-entries'
import { translateKey } from '../../ui/language/language'

export interface OnboardingData {
  readonly displayName: string | null
  /** The English name, whatever the language of the list. */
  readonly country: string | null
  readonly weavingExpertise: WeavingExpertise
  /** "cm" or "inches". */
  readonly preferredHeightMetric: string
  /** "g" or "oz". */
  readonly preferredWeightMetric: string
  readonly isBusinessUser: boolean
  readonly businessUrl: string | null
}

/** The answers so far. They outlive the pages that ask for them. */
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
  letGo: () => onboardingDataProvider.setState(onboardingDataProvider.getInitialState(), true),
})

export function changeAnswers(changes: Partial<OnboardingData>): void {
  const trimmed = Object.entries(changes).map(([field, value]) => [
    field,
    typeof value === 'string' ? value.trim() : value,
  ])
  onboardingDataProvider.setState(Object.fromEntries(trimmed))
}

/**
 * Somebody who has a profile finds the questions answered. What was typed before the profile arrived stays: `before` are
 * the answers that the user began with.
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

/** What to tell the user who wants to go on without a name or a country. */
export function missingAnswer({ displayName, country }: OnboardingData): string | null {
  if (!displayName?.trim())
    return translateKey('onboarding.validation.nameRequired', 'Please enter your name to continue.')
  if (!country?.trim())
    return translateKey('onboarding.validation.countryRequired', 'Please select your country to continue.')
  return null
}
