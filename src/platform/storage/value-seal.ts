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

/** Keeps values as encrypted JSON text: the nonce first, then what AES-GCM makes of the text. */
export function encryptedSeal(key: CryptoKey): ValueSeal {
  return {
    async seal(value) {
      const nonce = crypto.getRandomValues(new Uint8Array(nonceLength))
      const text = new TextEncoder().encode(JSON.stringify(value))
      const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv: nonce }, key, text)
      const sealed = new Uint8Array(nonceLength + encrypted.byteLength)
      sealed.set(nonce)
      sealed.set(new Uint8Array(encrypted), nonceLength)
      return sealed
    },
    async open(sealed) {
      if (!(sealed instanceof Uint8Array)) throw new Error('it is not encrypted')
      const nonce = sealed.slice(0, nonceLength)
      const encrypted = sealed.slice(nonceLength)
      const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: nonce }, key, encrypted)
      return decodedOnce(text)
    },
  }
}

function decodedOnce(text: ArrayBuffer): LazyValue {
  let rest: ArrayBuffer | null = text
  let value: unknown
  return () => {
    if (rest) value = JSON.parse(new TextDecoder().decode(rest))
    rest = null
    return value
  }
}
