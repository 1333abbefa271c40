let tellShown = () => {}

/** Settles when the first page is on the screen. */
export const firstPageShown = new Promise<void>((resolve) => {
  tellShown = resolve
})

/** The page itself shows a splash until there is something to see. */
export function releaseSplash(): void {
  document.getElementById('splash')?.remove()
  tellShown()
}
