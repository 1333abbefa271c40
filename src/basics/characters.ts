const segmenter = new Intl.Segmenter()

/** The first characters of a text as the user counts them: an emoji is never cut in half. */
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

/** The number of characters as the user counts them. */
export const characterCount = (text: string) => [...segmenter.segment(text)].length

/** "AL" for Anna Maria Lee, "A" for anna, "?" for nobody. */
export function contactInitials(name: string): string {
  const words = name.trim().split(/\s+/)
  const ends = words.length > 1 ? [words[0], words[words.length - 1]] : words
  return ends.map((word) => firstCharacters(word, 1).toUpperCase()).join('') || '?'
}
