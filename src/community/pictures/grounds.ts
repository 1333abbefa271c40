/** A quiet background colour for pieces. `ink` is the text colour on it. */
export interface Ground {
  readonly paper: string
  readonly ink: string
}

const grounds: readonly Ground[] = [
  { paper: '#f6e6e1', ink: '#a4513f' },
  { paper: '#f4efe7', ink: '#7c623c' },
  { paper: '#eae5f3', ink: '#6a4f96' },
  { paper: '#e1eaf3', ink: '#36618e' },
  { paper: '#e3ebde', ink: '#4d6b43' },
  { paper: '#f7eed4', ink: '#7a5d08' },
]

/** A designer has the same background on all pages. */
export function designerGround(designerId: string | null): Ground {
  let sum = 0
  for (const letter of designerId ?? '') sum = (89 * sum + letter.codePointAt(0)!) % 65521
  return grounds[sum % grounds.length]
}
