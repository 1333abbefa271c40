/*
 * Turns passwords into salted PBKDF2 hashes and checks passwords against them. Both ways go
 * through `stretch`, and the result carries all that a later check needs besides the password.
 */
import { decodeBase64, encodeBase64 } from '../../../basics/base64'

export interface PasswordHash {
  readonly salt: string
  readonly iterations: number
  readonly hash: string
}

/**
 * Used for new hashes only. `isPassword` takes the count from the stored hash, so older ones still
 * match after this number changes.
 */
const iterations = 600_000

export async function hashPassword(password: string): Promise<PasswordHash> {
  // A new salt each time gives equal passwords different hashes.
  const salt = crypto.getRandomValues(new Uint8Array(16))
  const hash = await stretch(password, salt, iterations)
  return { salt: encodeBase64(salt), iterations, hash: encodeBase64(hash) }
}

export async function isPassword(password: string, stored: PasswordHash): Promise<boolean> {
  const hash = await stretch(password, decodeBase64(stored.salt), stored.iterations)
  const expected = decodeBase64(stored.hash)
  // Compares every byte, so that the time taken reveals nothing.
  return hash.reduce((difference, byte, index) => difference | (byte ^ expected[index]), 0) === 0
}

async function stretch(password: string, salt: Uint8Array<ArrayBuffer>, rounds: number) {
  const letters = new TextEncoder().encode(password)
  const key = await crypto.subtle.importKey('raw', letters, 'PBKDF2', false, ['deriveBits'])
  const algorithm = { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: rounds }
  return new Uint8Array(await crypto.subtle.deriveBits(algorithm, key, 256))
}
