let resolveShown = () => {}

/** Resolves when the first page is visible. */
export const firstPageShown = new Promise<void>((resolve) => {
  resolveShown = resolve
})

const splash = () => document.getElementById('splash')

export const isSplashShown = () => splash() !== null

/** Removes the splash screen, which is part of index.html. */
export function releaseSplash(): void {
  splash()?.remove()
  resolveShown()
}
