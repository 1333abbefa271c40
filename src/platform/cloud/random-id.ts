const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'

/** Twenty random letters and digits, all equally likely. */
export function randomId(): string {
  const evenBytes = 256 - (256 % letters.length)
  let id = ''
  while (id.length < 20) {
    for (const byte of crypto.getRandomValues(new Uint8Array(32)))
      if (byte < evenBytes && id.length < 20) id += letters[byte % letters.length]
  }
  return id
}
