import { type RefObject, useLayoutEffect, useState } from 'react'

/** The part of a long list that must be drawn, in pixels from its top, and how wide the list is. */
export interface VisiblePart {
  readonly top: number
  readonly bottom: number
  readonly width: number
}

/** Drawn beyond both edges, so that a quick finger meets no empty places. */
export const spare = 500
/** So far the list scrolls before anything is drawn anew. */
const step = 60

/** Watches a list in whatever scrolls it: its offset parent, which may scroll other things with it. */
export function useVisiblePart(list: RefObject<HTMLElement | null>): VisiblePart {
  const [part, setPart] = useState<VisiblePart>({ top: 0, bottom: 0, width: 0 })
  useLayoutEffect(() => {
    const element = list.current!
    const scroller = element.offsetParent as HTMLElement
    const look = () => {
      const above = Math.floor((scroller.scrollTop - element.offsetTop) / step) * step
      const top = Math.max(above - spare, 0)
      const bottom = above + scroller.clientHeight + spare + step
      const width = element.clientWidth
      setPart((old) =>
        old.top === top && old.bottom === bottom && old.width === width ? old : { top, bottom, width },
      )
    }
    look()
    const sizes = new ResizeObserver(look)
    sizes.observe(scroller)
    sizes.observe(element)
    scroller.addEventListener('scroll', look, { passive: true })
    return () => {
      sizes.disconnect()
      scroller.removeEventListener('scroll', look)
    }
  }, [list])
  return part
}
