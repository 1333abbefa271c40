/**
 * Decodes base64 text that may be wrapped, unpadded or damaged, turning four letters at a time
 * into up to three bytes.
 */
const alphabet = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'
const sextets = new Uint8Array(128)
for (let value = 0; value < 64; value += 1) sextets[alphabet.charCodeAt(value)] = value

/** Never throws: white space is skipped, missing padding is added, invalid characters count as 0. */
export function decodeBase64Lenient(text: string): Uint8Array<ArrayBuffer> {
  const letters = text.replace(/\s+/g, '')
  const bytes = new Uint8Array(Math.ceil(letters.length / 4) * 3)
  // Codes from 128 upwards and places past the end miss the table, hence the `?? 0`.
  const sextet = (at: number) => sextets[letters.charCodeAt(at)] ?? 0
  const isPadding = (at: number) => at >= letters.length || letters[at] === '='
  let length = 0
  for (let at = 0; at < letters.length; at += 4) {
    const group = (sextet(at) << 18) | (sextet(at + 1) << 12) | (sextet(at + 2) << 6) | sextet(at + 3)
    // A byte array keeps only the low eight bits, so no mask is needed. "Aw==" yields the single
    // byte 3.
    bytes[length++] = group >> 16
    if (!isPadding(at + 2)) bytes[length++] = group >> 8
    if (!isPadding(at + 3)) bytes[length++] = group
  }
  return bytes.slice(0, length)
}
