/** Rounds to the nearest whole number, halves away from zero: -2.5 becomes -3. */
export function roundAway(x: number): number {
  return x < 0 ? 0 - Math.round(-x) : Math.round(x)
}

/** Rounds to the nearest whole number, halves up: -2.5 becomes -2. */
export function roundHalfUp(x: number): number {
  return Math.floor(x + 0.5)
}

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max)
}
