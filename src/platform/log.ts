/** One plain line for whoever looks into the console of a device. Never a secret, never an e-mail address. */
export function log(message: string): void {
  console.info(message)
}

export function logError(message: string, error: unknown): void {
  console.warn(message + errorText(error))
}

export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}
