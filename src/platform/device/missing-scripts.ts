import { askServer } from '../web-request'

/** The messages of browsers when a script of the application cannot be loaded. */
const missing = /dynamically imported module|importing a module script failed|unable to preload/i

export const isMissingScript = (error: unknown) => error instanceof Error && missing.test(error.message)

/** Calls the listener when a script could not be loaded and no other code has handled the error. */
export function watchMissingScripts(listener: () => void): void {
  window.addEventListener('unhandledrejection', (event) => {
    if (!isMissingScript(event.reason)) return
    event.preventDefault()
    listener()
  })
}

/** The time between two requests, in milliseconds. */
const retryDelayMs = 3000

/** Resolves when the server that hosts the application can be reached. */
export async function waitForServer(): Promise<void> {
  for (;;) {
    try {
      // The service worker never answers a HEAD request from its cache.
      await askServer(import.meta.env.BASE_URL, { method: 'HEAD', seconds: 10 })
      return
    } catch {
      await new Promise((resolve) => setTimeout(resolve, retryDelayMs))
    }
  }
}
