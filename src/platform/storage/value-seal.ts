import { inflateSync } from 'fflate'
import { runInBackground } from '../device/background-task'
import { mayPageCloseSoon } from '../device/page-life'
import { logError } from '../log'
import { nonceLength, sealValue } from './seal-value'
import SealWorker from './seal-value.worker?worker'

/** Converts values to their stored form and back. */
export interface ValueSeal {
  seal(value: unknown): Promise<unknown>
  /** Rejects when the value cannot be opened. Such an entry counts as missing and stays stored. */
  open(sealed: unknown): Promise<LazyValue>
}

/** A value that is decoded on first use. */
export interface LazyValue {
  (): unknown
  /** May return only the short fields of a record that is not decoded yet. */
  readonly shortFields?: () => unknown
}

export const plainSeal: ValueSeal = {
  seal: async (value) => value,
  open: async (value) => () => value,
}

/**
 * In characters. Longer texts are encrypted in a worker, because they would block the page: the session of a large
 * design has millions.
 */
const longTextLength = 100_000

/** After this time the page encrypts the text itself, because the server may not deliver the worker's script. */
const timeoutMs = 5000

/** Values are decrypted when they are read, and decoded on first use. */
export function encryptedSeal(key: CryptoKey): ValueSeal {
  return {
    async seal(value) {
      const isLong = typeof value === 'string' && value.length > longTextLength
      if (isLong && !mayPageCloseSoon()) {
        try {
          const signal = AbortSignal.timeout(timeoutMs)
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
