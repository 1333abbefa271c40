/*
 * Adds the user's country and sign-in state to each colour activity and sends it as one event.
 * Before the event, a changed user id or country is reported, so that the event follows the
 * identity it belongs to. The last reported values live in module variables and last as long as
 * the module.
 */
import { signedInUser } from '../platform/cloud/session'
import { logError } from '../platform/log'
import { logAnalyticsEvent, setAnalyticsUserId, setAnalyticsUserProperty } from './analytics'

interface ColorCodeActivity {
  readonly colorCode?: string | null
  readonly quantity?: number
  readonly stitchStyle?: string | null
  readonly patternId?: string | null
}

/** The user that the analytics SDK already knows. */
let reportedUid: string | null = null
let reportedCountry: string | null = null

let profileCountry: string | null = null

/** Called when the user's profile changes. */
export function setProfileCountry(country: string | null | undefined): void {
  // A blank country becomes null, the same as none.
  profileCountry = country?.trim() || null
}

/** Reports which bead colours people use. Never throws. */
export async function logColorCodeActivity(
  activityType: string,
  brand: string | null,
  source: string,
  { colorCode, quantity = 0, stitchStyle, patternId }: ColorCodeActivity = {},
): Promise<void> {
  try {
    const uid = signedInUser()?.uid ?? null
    // Read once, before the first await, so the property and the event carry the same country even
    // if the profile changes meanwhile.
    const country = profileCountry
    if (uid !== reportedUid) {
      // Stored before waiting, so that a second activity logged in the meantime does not report
      // the same id again.
      reportedUid = uid
      await setAnalyticsUserId(uid)
    }
    if (country !== reportedCountry) {
      reportedCountry = country
      await setAnalyticsUserProperty('profile_country', country)
    }
    await logAnalyticsEvent('color_code_activity', {
      activity_type: activityType,
      color_code: colorCode,
      brand: brand?.trim() || null,
      quantity: quantity > 0 ? quantity : null,
      source,
      stitch_style: stitchStyle?.trim() || null,
      pattern_id: patternId?.trim() || null,
      profile_country: country,
      auth_state: uid ? 'signed_in' : 'anonymous',
    })
  } catch (error) {
    logError(`[ColorAnalytics] Failed to log ${activityType}: `, error)
  }
}
