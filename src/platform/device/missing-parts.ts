import { askServer } from '../web-request'

/** What browsers say of a part of the application that does not arrive. */
const missing = /dynamically imported module|importing a module script failed|unable to preload/i

export const isMissingPart = (error: unknown) => error instanceof Error && missing.test(error.message)

/** Tells when something was asked for that could not be loaded, and nobody else has an answer to that. */
export function watchMissingParts(listener: () => void): void {
  window.addEventListener('unhandledrejection', (event) => {
    if (!isMissingPart(event.reason)) return
    event.preventDefault()
    listener()
  })
}

/** From one question to the next. In milliseconds. */
const pause = 3000

/** Settles when the server that delivers the application can be reached. */
export async function serverIsThere(): Promise<void> {
  for (;;) {
    try {
      // No offline copy answers such a question.
      await askServer(import.meta.env.BASE_URL, { method: 'HEAD', seconds: 10 })
      return
    } catch {
      await new Promise((resolve) => setTimeout(resolve, pause))
    }
  }
}
