/*
 * Derives the current page from the scroll position: `show` only scrolls, and the listeners for
 * scrolling and resizing then set `current` to the page nearest to the strip's middle. Each direct
 * child of the strip counts as a page, and the ref must be attached when the effects first run.
 */
import { type RefObject, useEffect, useLayoutEffect, useState } from 'react'

/** Tracks the current page of a horizontal strip with scroll snapping, and scrolls to a page on request. */
export function usePages(strip: RefObject<HTMLElement | null>, first = 0) {
  const [current, setCurrent] = useState(first)
  // biome-ignore lint/correctness/useExhaustiveDependencies: only sets the initial position.
  useLayoutEffect(() => show(first, 'instant'), [])
  useEffect(() => {
    const element = strip.current
    if (!element) return
    const update = () => setCurrent(nearestPage(element))
    element.addEventListener('scroll', update, { passive: true })
    const resizeObserver = new ResizeObserver(update)
    resizeObserver.observe(element)
    return () => {
      element.removeEventListener('scroll', update)
      resizeObserver.disconnect()
    }
  }, [strip])

  // Scrolls by the distance between the two middles, so page widths and gaps need no separate
  // calculation: from a strip middle of 200 to a page middle of 560, it moves by 360. A number
  // without a page does nothing.
  const show = (page: number, behavior: ScrollBehavior = 'smooth') => {
    const element = strip.current
    const target = element?.children[page] as HTMLElement | undefined
    if (element && target) element.scrollBy({ left: middleOf(target) - middleOf(element), behavior })
  }
  return { current, show }
}

const middleOf = (element: Element) => {
  const { left, width } = element.getBoundingClientRect()
  return left + width / 2
}

function nearestPage(strip: HTMLElement): number {
  const distances = [...strip.children].map((page) => Math.abs(middleOf(page) - middleOf(strip)))
  // Without pages, the minimum is Infinity and `indexOf` returns -1, which becomes page 0.
  return Math.max(0, distances.indexOf(Math.min(...distances)))
}
