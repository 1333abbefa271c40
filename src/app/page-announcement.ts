import { useEffect } from 'react'
import { useLocation } from 'react-router'
import { isSplashShown } from './splash'

const product = 'Orvane'

/**
 * The heading of a page names it in the browser and, for whoever listens, says that it has come: it has the focus, so
 * that the next key begins at the top.
 */
export function usePageAnnouncement(): void {
  const { key } = useLocation()
  // biome-ignore lint/correctness/useExhaustiveDependencies: each place in the history is announced once.
  useEffect(() => {
    const isFirst = isSplashShown()
    const announce = () => {
      const heading = document.querySelector('h1')
      if (!heading) return
      watcher.disconnect()
      nameWindow(heading)
      if (!isFirst && document.activeElement === document.body) focusHeading(heading)
    }
    // Some headings wait for what the page is about.
    const watcher = new MutationObserver(announce)
    watcher.observe(document.body, { childList: true, subtree: true })
    announce()
    return () => watcher.disconnect()
  }, [key])
  useEffect(() => {
    const heading = document.querySelector('h1')
    if (heading) nameWindow(heading) // the language may have changed
  })
}

function nameWindow({ textContent }: HTMLHeadingElement): void {
  const name = textContent?.trim()
  document.title = !name || name.startsWith(product) ? product : `${name} – ${product}`
}

function focusHeading(heading: HTMLHeadingElement): void {
  heading.tabIndex = -1
  heading.style.outline = 'none'
  heading.focus({ preventScroll: true })
}
