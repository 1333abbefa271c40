import { expect, test } from 'vitest'
import { encryptedSeal } from './value-seal'

test('a long text is sealed beside the page and opens like any other', async () => {
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  const seal = encryptedSeal(key)
  const text = '"ffff0000",'.repeat(100_000)
  const sealed = (await seal.seal(text)) as Uint8Array
  expect(sealed.length).toBeLessThan(10_000)
  expect((await seal.open(sealed))()).toBe(text)
})
