import { Inflate, inflateSync } from 'fflate'
import { runInBackground } from '../device/background-task'
import { nonceLength, readValueText, sealValue } from './seal-value'
import SealWorker from './seal-value.worker?worker'

/** Turns values into what rests on the disk, and back. */
export interface ValueSeal {
  seal(value: unknown): Promise<unknown>
  /** Fails when the value cannot be opened: such an entry counts as absent and stays where it is. */
  open(sealed: unknown): Promise<LazyValue>
}

/** A value that is decoded when somebody first asks for it. */
export interface LazyValue {
  (): unknown
  /** Of a record that nobody has decoded yet, perhaps only the fields that take little room. */
  readonly shortFields?: () => unknown
}

export const plainSeal: ValueSeal = {
  seal: async (value) => value,
  open: async (value) => () => value,
}

/** In characters. To seal a longer text would hold the page up: the session of a large design has millions. */
const longText = 100_000

/** Values are decrypted when they are read, and decoded when somebody asks for them. */
export function encryptedSeal(key: CryptoKey): ValueSeal {
  return {
    seal(value) {
      const isLong = typeof value === 'string' && value.length > longText
      // A page that hides may be gone before a worker has started.
      const isShown = globalThis.document?.visibilityState === 'visible'
      return isLong && isShown ? runInBackground(SealWorker, { key, value }) : sealValue({ key, value })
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

function decodedOnce(packed: Uint8Array): LazyValue {
  let rest: Uint8Array | null = packed
  let value: unknown
  const whole = () => {
    if (rest) value = readValueText(new TextDecoder().decode(inflateSync(rest)))
    rest = null
    return value
  }
  const shortFields = () => {
    const line = rest && firstLine(rest)
    return line === null ? whole() : JSON.parse(line)
  }
  return Object.assign(whole, { shortFields })
}

/** Unpacks no more than it must. Null when there is only one line. */
function firstLine(packed: Uint8Array): string | null {
  const step = 1024
  const decoder = new TextDecoder()
  let text = ''
  const inflate = new Inflate((part) => {
    text += decoder.decode(part, { stream: true })
  })
  for (let start = 0; start < packed.length; start += step) {
    inflate.push(packed.subarray(start, start + step), start + step >= packed.length)
    const end = text.indexOf('\n')
    if (end >= 0) return text.slice(0, end)
  }
  return null
}
