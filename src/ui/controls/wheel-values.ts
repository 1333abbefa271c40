/** The values of a wheel: from `min` to `max` in steps of `step`. */
export interface WheelRange {
  readonly min: number
  readonly max: number
  readonly step: number
}

export function wheelItemCount({ min, max, step }: WheelRange): number {
  return Math.max(Math.round((max - min) / step) + 1, 1)
}

/** The index of the item nearest to a value. */
export function wheelItemOf(range: WheelRange, value: number): number {
  return clampItem(range, Math.round((value - range.min) / range.step))
}

/** The value of an item, rounded to avoid floating-point artefacts: 0.3, not 0.30000000000000004. */
export function wheelValueOf({ min, step }: WheelRange, item: number): number {
  return Number((min + item * step).toFixed(9))
}

function clampItem(range: WheelRange, item: number): number {
  return Math.min(Math.max(item, 0), wheelItemCount(range) - 1)
}

/** A number with its unit as people write it: 3.5 cm, but 1.26". */
export function wheelValueText(value: number, decimals: number, unit = ''): string {
  const number = value.toFixed(decimals)
  return unit === '' || unit === '"' ? `${number}${unit}` : `${number} ${unit}`
}
