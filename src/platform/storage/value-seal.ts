import { inflateSync } from 'fflate'

/** Turns values into what rests on the disk, and back. */
export interface ValueSeal {
  seal(value: unknown): Promise<unknown>
  /** Fails when the value cannot be opened: such an entry counts as absent and stays where it is. */
  open(sealed: unknown): Promise<LazyValue>
}

/** A value that is decoded when somebody first asks for it. */
export type LazyValue = () => unknown

export const plainSeal: ValueSeal = {
  seal: async (value) => value,
  open: async (value) => () => value,
}

const nonceLength = 12

/**
 * Keeps values as JSON text, packed and encrypted: the nonce first, then what AES-GCM makes of the packed text.
 * Designs repeat themselves: packed they are ten times smaller, and a large library opens that much sooner.
 */
export function encryptedSeal(key: CryptoKey): ValueSeal {
  return {
    async seal(value) {
      const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
      const packed = await pack(JSON.stringify(value))
      const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, packed)
      const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
      sealed.set(nonce)
      sealed.set(new Uint8Array(encrypted), nonceLength)
      return sealed
    },
    async open(sealed) {
      if (!(sealed instanceof Uint8Array)) throw new Error('it is not encrypted')
      const nonce = sealed.slice(0, nonceLength)
      const encrypted = sealed.slice(nonceLength)
      const packed = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: nonce }, key, encrypted)
      return decodedOnce(new Uint8Array(packed))
    },
  }
}

function pack(text: string): Promise<ArrayBuffer> {
  const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('deflate-raw'))
  return new Response(packed).arrayBuffer()
}

function decodedOnce(packed: Uint8Array): LazyValue {
  let rest: Uint8Array | null = packed
  let value: unknown
  return () => {
    if (rest) value = JSON.parse(new TextDecoder().decode(inflateSync(rest)))
    rest = null
    return value
  }
}
