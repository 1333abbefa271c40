export interface SealRequest {
  readonly key: CryptoKey
  readonly value: unknown
}

export const nonceLength = 12

/**
 * A value as JSON text, packed and encrypted: the nonce first, then what AES-GCM makes of the packed text.
 * Designs repeat themselves: packed they are ten times smaller, and a large library opens that much sooner.
 */
export async function sealValue({ key, value }: SealRequest): Promise<Uint8Array> {
  const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
  const packed = await pack(valueText(value))
  const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, packed)
  const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
  sealed.set(nonce)
  sealed.set(new Uint8Array(encrypted), nonceLength)
  return sealed
}

/** In characters of JSON. */
const longField = 300

/** As JSON; a record in two lines, its short fields first: lists need no more, and can leave the rest packed. */
function valueText(value: unknown): string {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return JSON.stringify(value)
  const lines: [short: string[], long: string[]] = [[], []]
  for (const [name, field] of Object.entries(value)) {
    const text: string | undefined = JSON.stringify(field)
    if (text !== undefined) lines[text.length < longField ? 0 : 1].push(`${JSON.stringify(name)}:${text}`)
  }
  return lines.map((fields) => `{${fields.join()}}`).join('\n')
}

export function readValueText(text: string): unknown {
  const [first, second] = text.split('\n')
  return second === undefined ? JSON.parse(first) : { ...JSON.parse(first), ...JSON.parse(second) }
}

function pack(text: string): Promise<ArrayBuffer> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Response(packed).arrayBuffer()
}
