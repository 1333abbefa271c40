import { preference, setPreference } from '../platform/storage/preferences'

/** Raised when everybody shall see the onboarding again. */
const currentOnboarding = 75

export function isOnboardingComplete(): boolean {
  return (preference<number>('onboardingCompletedVersion') ?? 0) >= currentOnboarding
}

export function markOnboardingComplete(): Promise<void> {
  return setPreference('onboardingCompletedVersion', currentOnboarding)
}
