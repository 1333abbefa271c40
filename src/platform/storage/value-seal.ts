import { inflateSync } from 'fflate'
import { runInBackground } from '../device/background-task'
import { isInHurry } from '../device/page-life'
import { logError } from '../log'
import { nonceLength, sealValue } from './seal-value'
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

/** After this time the page seals by itself: the worker's script may come from a server that doesn't answer. */
const longestWaitMs = 5000

/** Values are decrypted when they are read, and decoded when somebody asks for them. */
export function encryptedSeal(key: CryptoKey): ValueSeal {
  return {
    async seal(value) {
      const isLong = typeof value === 'string' && value.length > longText
      if (isLong && !isInHurry()) {
        try {
          const signal = AbortSignal.timeout(longestWaitMs)
          return await runInBackground(SealWorker, { key, value }, { signal })
        } catch (error) {
          logError('The worker cannot seal, the page does it: ', error)
        }
      }
      return sealValue({ key, value })
    },
    async open(sealed) {
      if (!(sealed instanceof Uint8Array)) throw new Error('it is not encrypted')
      const nonce = sealed.slice(0, nonceLength)
      const encrypted = sealed.slice(nonceLength)
      const content = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: nonce }, key, encrypted)
      return decodedOnce(new Uint8Array(content))
    },
  }
}

function decodedOnce(bytes: Uint8Array): LazyValue {
  let content: Uint8Array | null = bytes
  let value: unknown
  const whole = () => {
    if (content) {
      const rest = readJson(inflateSync(content.subarray(lineLength(content) + 1)))
      value = lineLength(content) > 0 ? { ...readLine(content), ...(rest as object) } : rest
      content = null
    }
    return value
  }
  let line: object | undefined
  const shortFields = () => {
    if (!content || lineLength(content) === 0) return whole()
    line ??= readLine(content)
    return line
  }
  return Object.assign(whole, { shortFields })
}

const lineLength = (content: Uint8Array) => content.indexOf(10)
const readLine = (content: Uint8Array) => readJson(content.subarray(0, lineLength(content))) as object
const readJson = (text: Uint8Array): unknown => JSON.parse(new TextDecoder().decode(text))
