import { type RefObject, useLayoutEffect, useState } from 'react'

/** The part of a long list that must be rendered, in pixels from its top, and the width of the list. */
export interface VisiblePart {
  readonly top: number
  readonly bottom: number
  readonly width: number
}

/** Rendered beyond both edges, so that fast scrolling shows no gaps. In pixels. */
export const overscanPx = 500
/** The distance in pixels that the list scrolls before it is rendered again. */
const step = 60

/**
 * Tracks the visible part of a list. The scrolling element is its offset parent, which may contain other things as
 * well.
 */
export function useVisiblePart(list: RefObject<HTMLElement | null>): VisiblePart {
  const [part, setPart] = useState<VisiblePart>({ top: 0, bottom: 0, width: 0 })
  useLayoutEffect(() => {
    const element = list.current!
    const scroller = element.offsetParent as HTMLElement
    const update = () => {
      const above = Math.floor((scroller.scrollTop - element.offsetTop) / step) * step
      const top = Math.max(above - overscanPx, 0)
      const bottom = above + scroller.clientHeight + overscanPx + step
      const width = element.clientWidth
      setPart((old) =>
        old.top === top && old.bottom === bottom && old.width === width ? old : { top, bottom, width },
      )
    }
    update()
    const resizeObserver = new ResizeObserver(update)
    resizeObserver.observe(scroller)
    resizeObserver.observe(element)
    scroller.addEventListener('scroll', update, { passive: true })
    return () => {
      resizeObserver.disconnect()
      scroller.removeEventListener('scroll', update)
    }
  }, [list])
  return part
}
