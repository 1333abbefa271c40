const segmenter = new Intl.Segmenter()

/** The beginning of a text, never cut inside what the user sees as one character, an emoji for example. */
export function firstCharacters(text: string, count: number): string {
  let taken = 0
  let end = 0
  for (const { segment } of segmenter.segment(text)) {
    if (taken === count) break
    taken += 1
    end += segment.length
  }
  return text.slice(0, end)
}

/** As many as the user would count. */
export const characterCount = (text: string) => [...segmenter.segment(text)].length

/** "AL" for Anna Maria Lee, "A" for anna, "?" for nobody. */
export function contactInitials(name: string): string {
  const words = name.trim().split(/\s+/)
  const ends = words.length > 1 ? [words[0], words[words.length - 1]] : words
  return ends.map((word) => firstCharacters(word, 1).toUpperCase()).join('') || '?'
}
