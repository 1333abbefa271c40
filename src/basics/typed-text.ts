const digit = /\p{Nd}/u

/** Every keyboard has digits of its own: ۱۲ is 12. In all scripts they follow each other, ten by ten from zero. */
export const plainDigits = (text: string) =>
  text.replace(/\p{Nd}/gu, (sign) => {
    let value = 0
    for (let code = sign.codePointAt(0)!; digit.test(String.fromCodePoint(code - 1)); code--) value += 1
    return String(value % 10)
  })

/**
 * A text that was typed, or one that it may be meant for, in a form in which the two can be compared: "inci" finds
 * "İnci", and each Arabic or Persian keyboard finds what was written on the other.
 */
export function comparable(text: string): string {
  // Most names of beads are plain, and there are thousands of them.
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

/** A whole number as somebody typed it, or null when it is none. */
export function typedNumber(text: string): number | null {
  const plain = plainDigits(text).replace(/[\s\u200e\u200f]/g, '')
  return /^[+-]?\d+$/.test(plain) ? Number(plain) : null
}
