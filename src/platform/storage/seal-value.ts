interface SealRequest {
  readonly key: CryptoKey
  readonly value: unknown
}

export const nonceLength = 12

/**
 * Encrypts a value. The result is the nonce, followed by the AES-GCM encryption of two parts. The first is a line of
 * JSON with the short fields of a record, so that lists can be read without the rest. The second is all else as
 * compressed JSON: designs compress well, which makes a large library open faster.
 */
export async function sealValue({ key, value }: SealRequest): Promise<Uint8Array> {
  const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
  const { line, rest } = valueTexts(value)
  const isShortText = typeof value === 'string' && value.length < longFieldLength * 10
  const content = await new Blob([
    line,
    '\n',
    isShortText ? uncompressedBlock(rest) : await compress(rest),
  ]).arrayBuffer()
  const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, content)
  const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
  sealed.set(nonce)
  sealed.set(new Uint8Array(encrypted), nonceLength)
  return sealed
}

/** In characters of JSON. */
const longFieldLength = 1000

/** Only records have a line. For all other values it is empty. */
function valueTexts(value: unknown): { readonly line: string; readonly rest: string } {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    return { line: '', rest: JSON.stringify(value) }
  const short: string[] = []
  const long: string[] = []
  for (const [name, field] of Object.entries(value)) {
    const text: string | undefined = JSON.stringify(field)
    if (text !== undefined)
      (text.length < longFieldLength ? short : long).push(`${JSON.stringify(name)}:${text}`)
  }
  return { line: `{${short.join()}}`, rest: `{${long.join()}}` }
}

function compress(text: string): Promise<ArrayBuffer> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Response(packed).arrayBuffer()
}

/**
 * The same format without compression: a single stored block. Compression takes the browser longer than a frame, and
 * short texts are written at every touch.
 */
function uncompressedBlock(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new TextEncoder().encode(text)
  const { length } = bytes
  const block = new Uint8Array(5 + length)
  block.set([1, length, length >> 8, ~length, ~length >> 8])
  block.set(bytes, 5)
  return block
}
