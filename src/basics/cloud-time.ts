import { localIsoText } from './date-time'

/** A timestamp of the cloud, with nanoseconds. */
export class CloudTime {
  constructor(
    readonly seconds: number,
    readonly nanoseconds: number,
  ) {}

  static fromDate(date: Date): CloudTime {
    const seconds = Math.floor(date.getTime() / 1000)
    return new CloudTime(seconds, (date.getTime() - seconds * 1000) * 1_000_000)
  }

  toDate(): Date {
    return new Date(this.seconds * 1000 + Math.floor(this.nanoseconds / 1_000_000))
  }
}

/** Where to look for timestamps, besides the record's own fields. */
interface Depth {
  readonly maps: boolean
  readonly lists: boolean
}

/** A copy for local storage, in which each cloud timestamp is an ISO text in local time. */
export function normalizeCloudTimestamps(
  record: Readonly<Record<string, unknown>>,
  { maps, lists }: Depth,
): Record<string, unknown> {
  const copy: Record<string, unknown> = { ...record }
  const copies: Record<string, unknown>[] = [copy]
  // A growing list in place of recursion, so that deep nesting cannot overflow the stack.
  for (const holder of copies) {
    for (const [key, value] of Object.entries(holder)) {
      if (value instanceof CloudTime) {
        holder[key] = localIsoText(value.seconds * 1_000_000 + Math.trunc(value.nanoseconds / 1000))
      } else if ((maps && isPlainMap(value)) || (lists && Array.isArray(value))) {
        const inner = (Array.isArray(value) ? [...value] : { ...value }) as Record<string, unknown>
        holder[key] = inner
        copies.push(inner)
      }
    }
  }
  return copy
}

function isPlainMap(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false
  const prototype = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}
