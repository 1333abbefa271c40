import { saveProfileChanges } from './profile-repository'
import { userProfileStream } from './profile-stream'

/** Remembers whether the user measures in "cm" or in "inches". Whoever has no profile yet chooses again next time. */
export async function saveMeasurementUnit(unit: string): Promise<void> {
  const { profile } = userProfileStream.getState()
  if (!profile || profile.preferredHeightMetric === unit) return
  // The choice holds in the view that made it, whatever becomes of it here.
  await saveProfileChanges(profile.id, { preferredHeightMetric: unit }).catch(() => {})
}
