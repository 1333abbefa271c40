import { CloudTime } from './cloud-time'
import { parseIsoTime } from './date-time'

/*
 * Records come from older versions, other devices and other people. Each reader accepts any value and returns something
 * usable; none of them throws.
 */

export type StoredRecord = Readonly<Record<string, unknown>>

export function isRecord(value: unknown): value is StoredRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** Numbers and booleans become texts. Lists and maps give null. */
export function readRecordText(value: unknown): string | null {
  if (typeof value === 'string') return value
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : null
}

/** Fractions are dropped. A text counts when it is a whole number. */
export function readInt<F extends number | null>(value: unknown, fallback: F): number | F {
  if (typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value)) return readInt(Number(value), fallback)
  return typeof value === 'number' && Number.isFinite(value) ? Math.trunc(value) : fallback
}

/** Entries that cannot be read as text become "", so that the others keep their places. */
export function readTextList(value: unknown): string[] {
  return Array.isArray(value) ? value.map((item) => readRecordText(item) ?? '') : []
}

/** Only `true` itself counts, not the text "true". */
export function readFlag(value: unknown): boolean {
  return value === true
}

/** The stored word if it is one of the names, with the same capitals. */
export function readMember<Name extends string, F>(
  names: readonly Name[],
  value: unknown,
  fallback: F,
): Name | F {
  return names.find((name) => name === value) ?? fallback
}

export function readTime<F extends Date | null>(value: unknown, fallback: F): Date | F {
  const time =
    value instanceof CloudTime ? value.toDate() : typeof value === 'string' ? parseIsoTime(value) : value
  return time instanceof Date && !Number.isNaN(time.getTime()) ? time : fallback
}

/** The value of a stored JSON text, or null when it cannot be parsed. */
export function readJson(value: unknown): unknown {
  if (typeof value !== 'string') return null
  try {
    return JSON.parse(value)
  } catch {
    return null
  }
}

export function trimmedOrNone(value: unknown): string | null {
  return readRecordText(value)?.trim() || null
}

/** Addresses are only followed or shown when they have a host and use https. */
export function httpsUrlOrNone(value: unknown): string | null {
  const text = trimmedOrNone(value)
  return text && /^https:\/\/[^/?#]/i.test(text) && URL.canParse(text) ? text : null
}
