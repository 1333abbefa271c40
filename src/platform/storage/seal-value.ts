interface SealRequest {
  readonly key: CryptoKey
  readonly value: unknown
}

export const nonceLength = 12

/**
 * A value encrypted: the nonce first, then what AES-GCM makes of two pieces. A line of JSON holds the short fields
 * of a record, so that lists can be read without the rest. All else follows as packed JSON: designs repeat
 * themselves, and a large library opens that much sooner.
 */
export async function sealValue({ key, value }: SealRequest): Promise<Uint8Array> {
  const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
  const { line, rest } = valueTexts(value)
  const isShortText = typeof value === 'string' && value.length < longField * 10
  const content = await new Blob([line, '\n', isShortText ? unpacked(rest) : await pack(rest)]).arrayBuffer()
  const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, content)
  const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
  sealed.set(nonce)
  sealed.set(new Uint8Array(encrypted), nonceLength)
  return sealed
}

/** In characters of JSON. */
const longField = 1000

/** Only a record has a line. */
function valueTexts(value: unknown): { readonly line: string; readonly rest: string } {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    return { line: '', rest: JSON.stringify(value) }
  const short: string[] = []
  const long: string[] = []
  for (const [name, field] of Object.entries(value)) {
    const text: string | undefined = JSON.stringify(field)
    if (text !== undefined) (text.length < longField ? short : long).push(`${JSON.stringify(name)}:${text}`)
  }
  return { line: `{${short.join()}}`, rest: `{${long.join()}}` }
}

function pack(text: string): Promise<ArrayBuffer> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Response(packed).arrayBuffer()
}

/**
 * The same form, as quick as it gets: one last block of bytes as they are. Packing makes the browser take longer
 * than a frame, and short texts are written at every touch.
 */
function unpacked(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new TextEncoder().encode(text)
  const { length } = bytes
  const block = new Uint8Array(5 + length)
  block.set([1, length, length >> 8, ~length, ~length >> 8])
  block.set(bytes, 5)
  return block
}
