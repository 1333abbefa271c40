/*
 * Shows a designer's designs as slides that change by themselves inside a card. The list of ids is
 * chosen once from the stored collections, and the timer then moves an index through it. A second
 * index tells how many slides have been mounted, so pictures are added one ahead of the visible
 * slide instead of all together. The timer runs only while the card is on screen and the user has
 * not asked for reduced motion.
 */
import { useEffect, useRef, useState } from 'react'
import { publicSyncStatus } from '../../account/sync/sync-state'
import { storedDesign } from '../../model/stored-designs'
import { storeBox } from '../../platform/storage/boxes'
import { startAutoAdvance } from '../../ui/controls/auto-advance'
import { useStore } from '../../ui/use-store'
import { getCollectionsByDesigner } from '../collections/collections-repository'
import { CardPicture, useOnScreen } from '../pictures/card-picture'
import { designCardPicture } from '../pictures/card-pictures'
import styles from './designers.module.css'

/**
 * Counts the first slide too, so at most five others follow it.
 */
const maxSlides = 6
const secondsPerSlide = 3
/** The delay in seconds between neighbouring cards, so that they do not all change at once. */
const delayPerCard = 0.7

interface DesignerSlideshowProps {
  readonly designerId: string
  /** The id of the design that is shown first. */
  readonly newest: string | null
  /** The index of the card. */
  readonly index: number
}

/** Cycles through some of a designer's pieces while the card is visible. */
export function DesignerSlideshow({ designerId, newest, index }: DesignerSlideshowProps) {
  // Passed as a function so that the random choice is made on the first render and not on every
  // one.
  const [ids, setIds] = useState(() => chooseSlides(designerId, newest))
  // On a first visit the designs arrive after their designer.
  const sync = useStore(publicSyncStatus)
  useEffect(() => {
    // A list that already has slides is returned unchanged. Choosing again would reshuffle the
    // slides in view and restart the timer, which depends on `ids`.
    if (sync === 'completed') setIds((old) => (old.length > 0 ? old : chooseSlides(designerId, newest)))
  }, [sync, designerId, newest])
  const [current, setCurrent] = useState(0)
  // The highest slide index mounted so far. It only grows, so slides stay mounted when the show
  // returns to the start.
  const [lastLoaded, setLastLoaded] = useState(0)
  const frame = useRef<HTMLSpanElement>(null)
  const isOnScreen = useOnScreen(frame)

  useEffect(() => {
    if (!isOnScreen || ids.length < 2 || matchMedia('(prefers-reduced-motion: reduce)').matches) return
    // Wraps around: with 6 slides, index 5 is followed by 0.
    const step = () => setCurrent((slide) => (slide + 1) % ids.length)
    // Does nothing until the delayed start replaces it, so the cleanup may call it at any time.
    let stop = () => {}
    // Card 0 starts at once and card 2 after 1000 * 0.7 * 2 = 1400 ms.
    const startTimer = setTimeout(
      () => {
        stop = startAutoAdvance(secondsPerSlide, step)
      },
      1000 * delayPerCard * index,
    )
    // Both calls are needed: the card can leave the screen before the delayed start or after it.
    return () => {
      clearTimeout(startTimer)
      stop()
    }
  }, [isOnScreen, ids, index])
  // Preloads the next picture.
  useEffect(() => {
    // Waits 1.2 seconds after a change, well within the 3 seconds of a slide. At the last slide
    // the value passes the end of the list, which `slice` tolerates.
    const preloadTimer = setTimeout(() => setLastLoaded((last) => Math.max(last, current + 1)), 1200)
    return () => clearTimeout(preloadTimer)
  }, [current])

  return (
    <span ref={frame} className={styles.slides}>
      {ids.slice(0, lastLoaded + 1).map((id, slide) => (
        <span key={id} className={styles.slide} data-shown={slide === current}>
          <CardPicture pictureKey={id} load={(isWanted) => loadSlide(id, isWanted)} />
        </span>
      ))}
      {ids.length > 1 && (
        <span className={styles.dots} aria-hidden>
          {ids.map((id, slide) => (
            <span key={id} data-shown={slide === current} />
          ))}
        </span>
      )}
    </span>
  )
}

/**
 * Gives the missing value back when the design is no longer stored.
 */
async function loadSlide(id: string, isWanted: () => boolean) {
  const design = storedDesign(id)
  return design && designCardPicture(design, isWanted)
}

/** The newest design first, then others in random order. */
function chooseSlides(designerId: string, newest: string | null): readonly string[] {
  // A design in several collections occurs several times here. Designs without a stored copy are
  // left out.
  const ids = getCollectionsByDesigner(designerId)
    .flatMap(({ designIds }) => designIds)
    .filter((id) => storeBox('designs').has(id))
  const first = newest && ids.includes(newest) ? newest : ids[0]
  // The set removes duplicates, which matters because the ids serve as React keys.
  const others = [...new Set(ids)].filter((id) => id !== first)
  // A Fisher-Yates shuffle from the end: with 4 entries, `last` runs 3, 2, 1, and each is swapped
  // with a random position from 0 up to itself.
  for (let last = others.length - 1; last > 0; last -= 1) {
    const other = Math.floor(Math.random() * (last + 1))
    ;[others[last], others[other]] = [others[other], others[last]]
  }
  return first === undefined ? [] : [first, ...others].slice(0, maxSlides)
}
