import { useEffect } from 'react'
import { useLocation } from 'react-router'
import { isSplashShown } from './splash'

const product = 'Orvane'

/**
 * Announces each new page by its heading. The heading becomes the window's title and gets the focus, so that screen
 * readers read it and the Tab key starts at the top of the page.
 */
export function usePageAnnouncement(): void {
  const { key } = useLocation()
  // biome-ignore lint/correctness/useExhaustiveDependencies: each entry of the history is announced once.
  useEffect(() => {
    const isFirst = isSplashShown()
    const announce = () => {
      const heading = document.querySelector('h1')
      if (!heading) return
      watcher.disconnect()
      setWindowTitle(heading)
      if (!isFirst && document.activeElement === document.body) focusHeading(heading)
    }
    // Some headings appear only when their data has been loaded.
    const watcher = new MutationObserver(announce)
    watcher.observe(document.body, { childList: true, subtree: true })
    announce()
    return () => watcher.disconnect()
  }, [key])
  useEffect(() => {
    const heading = document.querySelector('h1')
    if (heading) setWindowTitle(heading) // the language may have changed
  })
}

function setWindowTitle({ textContent }: HTMLHeadingElement): void {
  const name = textContent?.trim()
  document.title = !name || name.startsWith(product) ? product : `${name} – ${product}`
}

function focusHeading(heading: HTMLHeadingElement): void {
  heading.tabIndex = -1
  heading.style.outline = 'none'
  heading.focus({ preventScroll: true })
}
