const digit = /\p{Nd}/u

/**
 * Replaces the digits of other scripts: ۱۲ becomes 12. In every script the digits 0 to 9 follow each other in Unicode.
 */
export const plainDigits = (text: string) =>
  text.replace(/\p{Nd}/gu, (character) => {
    let value = 0
    for (let code = character.codePointAt(0)!; digit.test(String.fromCodePoint(code - 1)); code--) value += 1
    return String(value % 10)
  })

/** A normalised text for searching: "inci" finds "İnci", and Arabic and Persian keyboards find each other's letters. */
export function comparable(text: string): string {
  // A fast path: most bead names are plain ASCII, and there are thousands of them.
  if (/^[\0-\x7f]*$/.test(text)) return text.trim().toLowerCase()
  return plainDigits(text)
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .replaceAll('ı', 'i')
    .replace(/[يى]/g, 'ی')
    .replaceAll('ك', 'ک')
    .trim()
}

/** The whole number that somebody typed in any script, or null. */
export function typedNumber(text: string): number | null {
  const plain = plainDigits(text).replace(/[\s\u200e\u200f]/g, '')
  return /^[+-]?\d+$/.test(plain) ? Number(plain) : null
}
