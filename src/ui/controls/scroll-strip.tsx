import ChevronLeft from '@mui/icons-material/ChevronLeft'
import ChevronRight from '@mui/icons-material/ChevronRight'
import ExpandLess from '@mui/icons-material/ExpandLess'
import ExpandMore from '@mui/icons-material/ExpandMore'
import { type CSSProperties, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { translateKey } from '../language/language'
import { eachFrame, glide } from '../motion'
import { classes } from './press'
import { FadingRoundButton, RaisedRoundButton } from './round-buttons'
import styles from './scroll-strip.module.css'

/** The distance that an arrow scrolls: a fraction of the visible length, limited to a range in pixels. */
interface StripPage {
  readonly fraction: number
  readonly least: number
  readonly most: number
  readonly seconds?: number
}

interface ScrollStripProps extends Partial<StripPage> {
  readonly axis?: 'horizontal' | 'vertical'
  /**
   * `over`: large buttons on top of both ends, dimmed when there is nothing left to scroll. `fading`: small ones that
   * disappear there. `beside`: buttons next to the strip.
   */
  readonly arrows?: 'over' | 'fading' | 'beside' | 'none'
  readonly backLabel?: string
  readonly forwardLabel?: string
  readonly scrollbar?: boolean
  /** Scrolls to the end and back once, to show how much there is. */
  readonly peeks?: boolean
  readonly gap?: number
  /** The margin before the first and after the last child. */
  readonly inset?: number
  readonly children: ReactNode
}

interface Room {
  readonly overflows: boolean
  readonly back: boolean
  readonly forward: boolean
}

/** Reads and sets the scroll position independently of the reading direction. */
function stripScroll(strip: HTMLElement, axis: 'horizontal' | 'vertical') {
  const horizontal = axis === 'horizontal'
  const sign = horizontal && getComputedStyle(strip).direction === 'rtl' ? -1 : 1
  const viewport = horizontal ? strip.clientWidth : strip.clientHeight
  const extent = (horizontal ? strip.scrollWidth : strip.scrollHeight) - viewport
  const offset = horizontal ? strip.scrollLeft * sign : strip.scrollTop
  const moveTo = (wanted: number) => {
    if (horizontal) strip.scrollLeft = wanted * sign
    else strip.scrollTop = wanted
  }
  return {
    viewport,
    extent,
    offset,
    moveTo,
    clamp: (wanted: number) => Math.min(Math.max(wanted, 0), extent),
  }
}

/** Scrolls to the next or previous page of the strip. */
function scrollStripByPage(
  strip: HTMLElement,
  direction: 1 | -1,
  { fraction, least, most, seconds = 0.25 }: StripPage,
  axis: 'horizontal' | 'vertical' = 'horizontal',
): void {
  const { viewport, offset, moveTo, clamp } = stripScroll(strip, axis)
  const step = Math.min(Math.max(viewport * fraction, least), most)
  const target = clamp(offset + step * direction)
  if (Math.abs(target - offset) >= 1) glide(offset, target, seconds, moveTo)
}

/** Waits, scrolls to the end, pauses and scrolls back. Stops as soon as the user touches the strip. */
function peekAlongStrip(strip: HTMLElement, axis: 'horizontal' | 'vertical'): () => void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {}
  const start = 0.8
  const stop = eachFrame((seconds) => {
    if (seconds < start) return true
    const { extent, moveTo } = stripScroll(strip, axis)
    // Covered by a dialog, so nobody would see it.
    if (strip.closest('[aria-hidden=true]')) {
      moveTo(0)
      return false
    }
    const progress = easeInOut((seconds - start) / 0.6) - easeInOut((seconds - start - 1) / 0.6)
    moveTo(extent * progress)
    return seconds < start + 1.6
  })
  strip.parentElement!.addEventListener('pointerdown', stop, { once: true })
  return stop
}

const easeInOut = (part: number) => (1 - Math.cos(Math.PI * Math.min(Math.max(part, 0), 1))) / 2

/** A row or column that scrolls by touch, mouse wheel and arrow buttons. */
export function ScrollStrip({
  axis = 'horizontal',
  fraction = 0.75,
  least = 0,
  most = Infinity,
  seconds,
  arrows = 'over',
  backLabel = translateKey('app.scroll_back'),
  forwardLabel = translateKey('app.scroll_forward'),
  scrollbar = false,
  peeks = false,
  gap = 0,
  inset = 0,
  children,
}: ScrollStripProps) {
  const strip = useRef<HTMLDivElement>(null)
  const [room, setRoom] = useState<Room>({ overflows: false, back: false, forward: false })
  const horizontal = axis === 'horizontal'

  const measure = useEffectEvent(() => {
    const element = strip.current
    if (!element) return // the observer may report the last size after the element is gone
    const { extent, offset } = stripScroll(element, axis)
    const side = horizontal ? 'clientWidth' : 'clientHeight'
    // Measured against the frame, because hiding the arrows frees their space.
    const overflows = element.firstElementChild![side] > element.parentElement![side] + 2
    // Browsers scroll by whole device pixels and may miss an end by a little more than one.
    const next = { overflows, back: offset > 2, forward: offset < extent - 2 }
    setRoom((old) =>
      old.overflows === next.overflows && old.back === next.back && old.forward === next.forward ? old : next,
    )
  })
  const scrollSideways = useEffectEvent((event: WheelEvent) => {
    if (!horizontal || Math.abs(event.deltaY) <= Math.abs(event.deltaX)) return
    const { offset, moveTo, clamp } = stripScroll(strip.current!, axis)
    const target = clamp(offset + event.deltaY)
    // At its end the strip lets the page scroll.
    if (Math.abs(target - offset) < 0.5) return
    event.preventDefault()
    moveTo(target)
  })

  useEffect(() => {
    const element = strip.current!
    const resizeObserver = new ResizeObserver(() => {
      measure()
      // A change of layout may have moved the focused control out of view.
      element.querySelector(':focus-visible')?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
    })
    resizeObserver.observe(element)
    resizeObserver.observe(element.firstElementChild!)
    const onScroll = () => measure()
    const onWheel = (event: WheelEvent) => scrollSideways(event)
    element.addEventListener('scroll', onScroll, { passive: true })
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => {
      resizeObserver.disconnect()
      element.removeEventListener('scroll', onScroll)
      element.removeEventListener('wheel', onWheel)
    }
  }, [])

  // biome-ignore lint/correctness/useExhaustiveDependencies: once is enough.
  useEffect(() => (peeks ? peekAlongStrip(strip.current!, axis) : undefined), [])

  const arrow = (direction: 'back' | 'forward') => {
    const Icon = icons[axis][direction]
    const button = {
      icon: <Icon />,
      label: direction === 'back' ? backLabel : forwardLabel,
      onClick: () =>
        scrollStripByPage(
          strip.current!,
          direction === 'back' ? -1 : 1,
          { fraction, least, most, seconds },
          axis,
        ),
    }
    return (
      <div className={classes(styles.arrow, styles[direction])}>
        {arrows === 'fading' ? (
          <FadingRoundButton {...button} visible={room[direction]} />
        ) : (
          <RaisedRoundButton {...button} size={arrows === 'over' ? 42 : 38} enabled={room[direction]} />
        )}
      </div>
    )
  }

  const lengths = {
    '--beside': arrows === 'beside' && room.overflows ? '44px' : '0px',
    '--gap': `${gap}px`,
    '--inset': `${inset}px`,
  } as CSSProperties
  return (
    <div className={classes(styles.frame, styles[axis])} style={lengths}>
      {arrows !== 'none' && room.overflows && arrow('back')}
      <div ref={strip} className={classes(styles.strip, scrollbar && styles.scrollbar)}>
        <div className={styles.content}>{children}</div>
      </div>
      {arrows !== 'none' && room.overflows && arrow('forward')}
    </div>
  )
}

const icons = {
  horizontal: { back: ChevronLeft, forward: ChevronRight },
  vertical: { back: ExpandLess, forward: ExpandMore },
}
