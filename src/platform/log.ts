/** Writes one line to the browser's console. Never log a secret or an e-mail address. */
export function log(message: string): void {
  console.info(message)
}

export function logError(message: string, error: unknown): void {
  console.warn(message + errorText(error))
}

export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}
