/*
 * Seals a text of 1,100,000 characters with a generated AES-GCM key, once with the real worker and
 * once with one that only reports an error, and checks that the result is small and opens to the
 * same text.
 */
import { expect, test, vi } from 'vitest'
import { encryptedSeal } from './value-seal'

class UnreachableWorker {
  onerror = (_: Event) => {}
  constructor() {
    // Delayed, so that the creator can assign its own `onerror` first.
    setTimeout(() => this.onerror(new Event('error')))
  }
  postMessage() {}
  terminate() {}
}

test.each(['beside the page', 'in the page when the worker cannot be loaded'])(
  'a long text is sealed %s',
  async (place) => {
    if (place.startsWith('in')) vi.stubGlobal('Worker', UnreachableWorker)
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    const seal = encryptedSeal(key)
    const text = '"ffff0000",'.repeat(100_000)
    const sealed = (await seal.seal(text)) as Uint8Array
    expect(sealed.length).toBeLessThan(10_000)
    expect((await seal.open(sealed))()).toBe(text)
    vi.unstubAllGlobals()
  },
)
