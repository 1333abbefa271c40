import { signedInUser } from '../platform/cloud/session'
import { preference, removePreference, setPreference } from '../platform/storage/preferences'

/** Increased when all users should see the onboarding again. */
const currentOnboarding = 75
const completedVersion = 'onboardingCompletedVersion'
const completedBy = 'onboardingCompletedBy'
const welcomeSeen = 'has_seen_welcome_dialog'

function readOnboardingCompletedVersion(): number | undefined {
  return preference<number>(completedVersion)
}

const isCurrent = () => (readOnboardingCompletedVersion() ?? 0) >= currentOnboarding

export async function writeOnboardingCompletedVersion(): Promise<void> {
  const uid = signedInUser()?.uid
  const others = isCurrent() ? usersWhoCompleted() : []
  if (uid) await setPreference(completedBy, [...new Set([...others, uid])])
  await setPreference(completedVersion, currentOnboarding)
}

const usersWhoCompleted = () => preference<readonly string[]>(completedBy) ?? []

/** Several people may share a device. Older versions did not store who had answered. */
async function hasCompleted(): Promise<boolean> {
  const uid = signedInUser()?.uid
  if (!isCurrent()) return false
  if (uid && usersWhoCompleted().length === 0) await setPreference(completedBy, [uid])
  return !uid || usersWhoCompleted().includes(uid)
}

/** Users who have to repeat the onboarding also see the welcome on the home page again. */
export async function isOnboardingComplete(): Promise<boolean> {
  if (await hasCompleted()) return true
  if (preference(welcomeSeen) !== undefined) await removePreference(welcomeSeen)
  return false
}

/** True on the first visit to the home page. */
export async function markWelcomeSeen(isShown: () => boolean): Promise<boolean> {
  if (preference(welcomeSeen) === true || !isShown()) return false
  await setPreference(welcomeSeen, true)
  return true
}
