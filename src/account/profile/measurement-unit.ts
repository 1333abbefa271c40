import { saveProfileChanges } from './profile-repository'
import { userProfileStream } from './profile-stream'

/** Saves whether the user measures in "cm" or in "inches". Does nothing if they have no profile. */
export async function saveMeasurementUnit(unit: string): Promise<void> {
  const { profile } = userProfileStream.getState()
  if (!profile || profile.preferredHeightMetric === unit) return
  // The view that made the choice keeps it, even if saving fails.
  await saveProfileChanges(profile.id, { preferredHeightMetric: unit }).catch(() => {})
}
