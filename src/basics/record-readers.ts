import { CloudTime } from './cloud-time'
import { parseIsoTime } from './date-time'

/*
 * Records come from older versions, other devices and other people. Each reader takes whatever stands under
 * a key and answers with something the caller can use; none of them fails.
 */

export type StoredRecord = Readonly<Record<string, unknown>>

export function isRecord(value: unknown): value is StoredRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** Numbers and flags are read as written. A list or a map is no text. */
export function readRecordText(value: unknown): string | null {
  if (typeof value === 'string') return value
  return typeof value === 'number' || typeof value === 'boolean' ? String(value) : null
}

/** Real numbers lose their fraction; a text counts when it is a whole number. */
export function readInt<F extends number | null>(value: unknown, fallback: F): number | F {
  if (typeof value === 'string' && /^\s*[+-]?\d+\s*$/.test(value)) return readInt(Number(value), fallback)
  return typeof value === 'number' && Number.isFinite(value) ? Math.trunc(value) : fallback
}

/** Items without a text keep their place as "". */
export function readTextList(value: unknown): string[] {
  return Array.isArray(value) ? value.map((item) => readRecordText(item) ?? '') : []
}

/** Only true itself: the word "true" is not. */
export function readFlag(value: unknown): boolean {
  return value === true
}

/** The stored word, when it is one of the names exactly as written. */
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

/** What a stored JSON text holds, or null when it holds none. */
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

/** An address is followed or shown only when it leads to a host over https. */
export function httpsUrlOrNone(value: unknown): string | null {
  const text = trimmedOrNone(value)
  return text && /^https:\/\/[^/?#]/i.test(text) && URL.canParse(text) ? text : null
}
