/*
 * Turns wheel movement over a row of cards into horizontal scrolling, through a listener on the
 * row's element.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import styles from './showcase.module.css'

/** A horizontally scrolling row of cards. Scrolling at its ends does not move the page. */
export function ShowcaseRow({ children }: { children: ReactNode }) {
  const row = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const element = row.current!
    const onWheel = (event: WheelEvent) => {
      const { deltaX, deltaY } = event
      const wanted = Math.abs(deltaX) > Math.abs(deltaY) ? deltaX : deltaY
      const before = element.scrollLeft
      // In right-to-left layouts `scrollLeft` runs from 0 to negative values, so a wheel step of
      // 100 must become -100.
      const direction = getComputedStyle(element).direction === 'rtl' ? -1 : 1
      element.scrollLeft += direction * wanted
      // The event loses its default action only if the row really moved.
      if (Math.abs(element.scrollLeft - before) >= 0.5) event.preventDefault()
    }
    // `preventDefault` has no effect in a passive listener.
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => element.removeEventListener('wheel', onWheel)
  }, [])
  return (
    <div ref={row} className={styles.rowOfCards}>
      {children}
    </div>
  )
}
