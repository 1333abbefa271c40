let tellShown = () => {}

/** Settles when the first page is on the screen. */
export const firstPageShown = new Promise<void>((resolve) => {
  tellShown = resolve
})

const splash = () => document.getElementById('splash')

export const isSplashShown = () => splash() !== null

/** The page itself shows a splash until there is something to see. */
export function releaseSplash(): void {
  splash()?.remove()
  tellShown()
}
