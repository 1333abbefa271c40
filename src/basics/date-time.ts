/** Stands for an unknown time, because it is earlier than every real one. */
export const longAgo = new Date(1970, 0, 1)

/** "2025-03-01T14:05:09.120": local time without a zone. It has six decimals only when the microseconds need them. */
export function localIsoText(microseconds: number): string {
  const milliseconds = Math.floor(microseconds / 1000)
  const extraMicroseconds = microseconds - milliseconds * 1000
  const time = new Date(milliseconds)
  const day = [digits(time.getFullYear(), 4), digits(time.getMonth() + 1, 2), digits(time.getDate(), 2)]
  const clock = [digits(time.getHours(), 2), digits(time.getMinutes(), 2), digits(time.getSeconds(), 2)]
  const decimals =
    digits(time.getMilliseconds(), 3) + (extraMicroseconds === 0 ? '' : digits(extraMicroseconds, 3))
  return `${day.join('-')}T${clock.join(':')}.${decimals}`
}

const digits = (number: number, length: number) => String(number).padStart(length, '0')

const isoForm =
  /^([+-]?\d{4,6})-?(\d\d)-?(\d\d)(?:[ T](\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,](\d+))?)?)?(?: ?(Z)| ?([+-])(\d\d):?(\d\d)?)?)?$/i

/** Reads a date or a date with a time. Unlike `Date.parse`, it takes a date alone as local midnight, not UTC. */
export function parseIsoTime(text: string): Date | null {
  const found = isoForm.exec(text.trim())
  if (!found) return null
  const [year, month, day, hours, minutes, seconds] = found.slice(1, 7).map((part) => Number(part ?? 0))
  const milliseconds = Number((found[7] ?? '').slice(0, 3).padEnd(3, '0'))
  const [utcMark, sign, zoneHours, zoneMinutes] = found.slice(8)

  const time = new Date(0)
  if (utcMark || sign) {
    const offsetMinutes = (Number(zoneHours ?? 0) * 60 + Number(zoneMinutes ?? 0)) * (sign === '-' ? -1 : 1)
    time.setUTCFullYear(year, month - 1, day)
    time.setUTCHours(hours, minutes - offsetMinutes, seconds, milliseconds)
  } else {
    time.setFullYear(year, month - 1, day)
    time.setHours(hours, minutes, seconds, milliseconds)
  }
  return Number.isNaN(time.getTime()) ? null : time
}

/** The current time, but always later than `previous`, even if the device's clock or time zone was set back. */
export function nowAfter(previous: Date): Date {
  return new Date(Math.max(Date.now(), previous.getTime() + 1))
}
