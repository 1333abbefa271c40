import ChevronLeft from '@mui/icons-material/ChevronLeft'
import ChevronRight from '@mui/icons-material/ChevronRight'
import ExpandLess from '@mui/icons-material/ExpandLess'
import ExpandMore from '@mui/icons-material/ExpandMore'
import { Box } from '@mui/material'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { translateKey } from '../language/language'
import { eachFrame, glide } from '../motion'
import { FadingRoundButton, RaisedRoundButton } from './round-buttons'

/** How far an arrow scrolls: a part of what can be seen, within bounds in pixels. */
interface StripPage {
  readonly fraction: number
  readonly least: number
  readonly most: number
  readonly seconds?: number
}

interface ScrollStripProps extends Partial<StripPage> {
  readonly axis?: 'horizontal' | 'vertical'
  /**
   * `over`: large buttons that lie on both ends and pale where nothing is left to scroll.
   * `fading`: small ones that vanish there. `beside`: buttons with a place of their own.
   */
  readonly arrows?: 'over' | 'fading' | 'beside' | 'none'
  readonly backLabel?: string
  readonly forwardLabel?: string
  readonly scrollbar?: boolean
  /** Goes to its end and back once, so that people see how much there is. */
  readonly peeks?: boolean
  readonly gap?: number
  /** Free space before the first and after the last child. */
  readonly inset?: number
  readonly children: ReactNode
}

interface Room {
  readonly overflows: boolean
  readonly back: boolean
  readonly forward: boolean
}

/** Where a strip stands, whichever way the page is read. */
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

/** Scrolls a strip to its next or previous part. */
export function scrollStripByPage(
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

/** Waits, goes to the end, rests, comes back. The user's own finger ends it. */
function peekAlongStrip(strip: HTMLElement, axis: 'horizontal' | 'vertical'): () => void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return () => {}
  const start = 0.8
  const stop = eachFrame((seconds) => {
    if (seconds < start) return true
    // Nobody would see it below a dialog.
    if (strip.closest('[aria-hidden=true]')) return false
    const { extent, moveTo } = stripScroll(strip, axis)
    const way = softly((seconds - start) / 0.6) - softly((seconds - start - 1) / 0.6)
    moveTo(extent * way)
    return seconds < start + 1.6
  })
  strip.parentElement!.addEventListener('pointerdown', stop, { once: true })
  return stop
}

const softly = (part: number) => (1 - Math.cos(Math.PI * Math.min(Math.max(part, 0), 1))) / 2

/** A row or column that scrolls by finger, mouse wheel and arrows. */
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
    const { extent, offset } = stripScroll(strip.current!, axis)
    // Browsers scroll by whole device pixels and can miss an end by a little more than one.
    const next = { overflows: extent > 2, back: offset > 2, forward: offset < extent - 2 }
    setRoom((old) =>
      old.overflows === next.overflows && old.back === next.back && old.forward === next.forward ? old : next,
    )
  })
  const scrollSideways = useEffectEvent((event: WheelEvent) => {
    if (!horizontal || Math.abs(event.deltaY) <= Math.abs(event.deltaX)) return
    const { offset, moveTo, clamp } = stripScroll(strip.current!, axis)
    const target = clamp(offset + event.deltaY)
    // At its end the strip lets the page scroll on.
    if (Math.abs(target - offset) < 0.5) return
    event.preventDefault()
    moveTo(target)
  })

  useEffect(() => {
    const element = strip.current!
    const sizes = new ResizeObserver(() => measure())
    sizes.observe(element)
    sizes.observe(element.firstElementChild!)
    const onScroll = () => measure()
    const onWheel = (event: WheelEvent) => scrollSideways(event)
    element.addEventListener('scroll', onScroll, { passive: true })
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => {
      sizes.disconnect()
      element.removeEventListener('scroll', onScroll)
      element.removeEventListener('wheel', onWheel)
    }
  }, [])

  // biome-ignore lint/correctness/useExhaustiveDependencies: once is enough.
  useEffect(() => (peeks ? peekAlongStrip(strip.current!, axis) : undefined), [])

  const besideRoom = arrows === 'beside' && room.overflows ? 44 : 0
  const arrow = (direction: 'back' | 'forward') => {
    const Icon = icons[axis][direction]
    const button = {
      icon: (
        <Icon sx={{ fontSize: 'inherit', scale: horizontal ? 'var(--reading-direction, 1) 1' : undefined }} />
      ),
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
      <Box sx={{ position: 'absolute', zIndex: 1, ...places[axis][direction] }}>
        {arrows === 'fading' ? (
          <FadingRoundButton {...button} visible={room[direction]} />
        ) : (
          <RaisedRoundButton {...button} size={arrows === 'over' ? 42 : 38} enabled={room[direction]} />
        )}
      </Box>
    )
  }

  return (
    <Box
      sx={{
        position: 'relative',
        display: 'flow-root',
        minWidth: 0,
        minHeight: 0,
        [horizontal ? 'width' : 'height']: '100%',
      }}
    >
      {arrows !== 'none' && room.overflows && arrow('back')}
      <Box
        ref={strip}
        sx={{
          [horizontal ? 'overflowX' : 'overflowY']: 'auto',
          [horizontal ? 'overflowY' : 'overflowX']: 'hidden',
          [horizontal ? 'width' : 'height']: `calc(100% - ${2 * besideRoom}px)`,
          [horizontal ? 'marginInline' : 'marginBlock']: `${besideRoom}px`,
          scrollbarWidth: scrollbar ? 'thin' : 'none',
          overscrollBehavior: 'contain',
        }}
      >
        <Box
          sx={{
            display: 'flex',
            flexDirection: horizontal ? 'row' : 'column',
            alignItems: 'flex-start',
            gap: `${gap}px`,
            [horizontal ? 'width' : 'height']: 'max-content',
            [horizontal ? 'paddingInline' : 'paddingBlock']: `${inset}px`,
            '& > *': { flexShrink: 0 },
          }}
        >
          {children}
        </Box>
      </Box>
      {arrows !== 'none' && room.overflows && arrow('forward')}
    </Box>
  )
}

const icons = {
  horizontal: { back: ChevronLeft, forward: ChevronRight },
  vertical: { back: ExpandLess, forward: ExpandMore },
}

const places = {
  horizontal: {
    back: { insetInlineStart: 8, top: '50%', translate: '0 -50%' },
    forward: { insetInlineEnd: 8, top: '50%', translate: '0 -50%' },
  },
  vertical: {
    back: { top: 0, insetInline: 0, marginInline: 'auto', width: 'fit-content' },
    forward: { bottom: 0, insetInline: 0, marginInline: 'auto', width: 'fit-content' },
  },
}
