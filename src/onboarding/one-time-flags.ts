import { preference, removePreference, setPreference } from '../platform/storage/preferences'

/** Raised when everybody shall see the onboarding again. */
const currentOnboarding = 75
const completedVersion = 'onboardingCompletedVersion'
const welcomeSeen = 'has_seen_welcome_dialog'

export function readOnboardingCompletedVersion(): number | undefined {
  return preference<number>(completedVersion)
}

export function writeOnboardingCompletedVersion(): Promise<void> {
  return setPreference(completedVersion, currentOnboarding)
}

/** Whoever has to go through the onboarding is greeted again on the home page afterwards. */
export async function isOnboardingComplete(): Promise<boolean> {
  if ((readOnboardingCompletedVersion() ?? 0) >= currentOnboarding) return true
  if (preference(welcomeSeen) !== undefined) await removePreference(welcomeSeen)
  return false
}

/** True on the first visit to the home page. */
export async function markWelcomeSeen(isShown: () => boolean): Promise<boolean> {
  if (preference(welcomeSeen) === true || !isShown()) return false
  await setPreference(welcomeSeen, true)
  return true
}
