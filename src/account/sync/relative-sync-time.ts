/*
 * Words the age of a sync in its largest fitting unit.
 */
import { fillPlaceholders, translateKey } from '../../ui/language/language'

/**
 * Longest first, because the first match wins: 7,200 seconds become 2 hours, not 120 minutes.
 */
const units = [
  ['cloud_sync.days_ago', 24 * 60 * 60],
  ['cloud_sync.hours_ago', 60 * 60],
  ['cloud_sync.minutes_ago', 60],
] as const

/** "5 min ago", rounded down to whole units. */
export function relativeSyncTime(time: Date): string {
  const seconds = (Date.now() - time.getTime()) / 1000
  const unit = units.find(([, length]) => seconds >= length)
  // Less than a minute ago, or a time ahead of this device's clock.
  if (!unit) return translateKey('cloud_sync.just_now')
  return fillPlaceholders(translateKey(unit[0]), { n: Math.floor(seconds / unit[1]) })
}
