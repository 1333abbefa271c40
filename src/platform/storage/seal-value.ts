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
  const packed = await pack(JSON.stringify(value))
  const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, packed)
  const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
  sealed.set(nonce)
  sealed.set(new Uint8Array(encrypted), nonceLength)
  return sealed
}

function pack(text: string): Promise<ArrayBuffer> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Response(packed).arrayBuffer()
}
