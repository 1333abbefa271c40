/** Settles as soon as the page has nothing else to do, or after a while in any case. */
export function idleMoment(mostMilliseconds = 2000): Promise<void> {
  return new Promise((resolve) => {
    if ('requestIdleCallback' in globalThis)
      requestIdleCallback(() => resolve(), { timeout: mostMilliseconds })
    else setTimeout(resolve, 50)
  })
}
