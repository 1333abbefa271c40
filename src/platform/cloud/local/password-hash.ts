import type { PasswordHash } from './local-database'

const iterations = 600_000

export async function hashPassword(password: string): Promise<PasswordHash> {
  const salt = crypto.getRandomValues(new Uint8Array(16))
  return { salt, iterations, hash: await stretch(password, salt, iterations) }
}

export async function isPassword(password: string, stored: PasswordHash): Promise<boolean> {
  const hash = await stretch(password, stored.salt, stored.iterations)
  // Every byte is looked at, so that the time taken tells nothing.
  return hash.reduce((difference, byte, index) => difference | (byte ^ stored.hash[index]), 0) === 0
}

async function stretch(password: string, salt: Uint8Array<ArrayBuffer>, rounds: number) {
  const key = await crypto.subtle.importKey('raw', new TextEncoder().encode(password), 'PBKDF2', false, [
    'deriveBits',
  ])
  const algorithm = { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: rounds }
  return new Uint8Array(await crypto.subtle.deriveBits(algorithm, key, 256))
}
