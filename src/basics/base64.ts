/** A string with one character per byte, as `btoa` expects. */
export function byteCharacters(bytes: Uint8Array): string {
  const chunks: string[] = []
  for (let at = 0; at < bytes.length; at += 8192) {
    const chunk = bytes.subarray(at, at + 8192) as unknown as number[]
    chunks.push(String.fromCharCode.apply(null, chunk)) // the spread operator takes five times as long
  }
  return chunks.join('')
}

export function encodeBase64(bytes: Uint8Array): string {
  return btoa(byteCharacters(bytes))
}

/** Throws when the text is not base64. */
export function decodeBase64(text: string): Uint8Array<ArrayBuffer> {
  const characters = atob(text)
  const bytes = new Uint8Array(characters.length)
  for (let at = 0; at < bytes.length; at += 1) bytes[at] = characters.charCodeAt(at)
  return bytes
}
