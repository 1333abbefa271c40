import { Box } from '@mui/material'
import {
  type CSSProperties,
  type KeyboardEvent,
  type PointerEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { selectionTick } from '../../platform/device/haptics'
import { WheelDrive } from './wheel-drive'
import { type WheelRange, wheelItemCount, wheelItemOf, wheelValueOf } from './wheel-values'

interface WheelProps extends WheelRange {
  readonly value: number
  readonly onChanged: (value: number) => void
  /** The accessible name. */
  readonly label: string
  readonly axis: 'horizontal' | 'vertical'
  /** The length of one item along the wheel, and of the visible window. */
  readonly itemExtent: number
  readonly length: number
  /** The diameter of the wheel relative to its window, and the strength of the perspective. */
  readonly diameterRatio: number
  readonly perspective: number
  /** The duration of the movement to a value that was set from outside. */
  readonly followSeconds: number
  readonly textOf: (value: number) => string
  readonly drawItem: (value: number, selected: boolean) => ReactNode
}

/** A press that moves less than this many pixels is a tap. */
const tapDistance = 6

/** A wheel of values that stops at whole items. It can be turned by touch, mouse and keyboard. */
export function Wheel({
  min,
  max,
  step,
  value,
  onChanged,
  label,
  axis,
  itemExtent,
  length,
  diameterRatio,
  perspective,
  followSeconds,
  textOf,
  drawItem,
}: WheelProps) {
  const range = { min, max, step }
  const lastItem = wheelItemCount(range) - 1
  const horizontal = axis === 'horizontal'
  const frame = useRef<HTMLDivElement>(null)
  const drive = useRef<WheelDrive>(null)
  const press = useRef<{ readonly from: number; dragged: boolean } | null>(null)
  const [centred, setCentred] = useState(() => wheelItemOf(range, value))

  const centre = useEffectEvent((item: number, byHand: boolean) => {
    setCentred(item)
    if (!byHand) return
    selectionTick()
    onChanged(wheelValueOf(range, item))
  })
  const followOwner = useEffectEvent((seconds: number) => {
    const item = wheelItemOf(range, value)
    if (item !== centred && !drive.current?.inUse) drive.current?.show(item, seconds)
  })
  const start = useEffectEvent((element: HTMLElement) => {
    const wheel = new WheelDrive(centred, lastItem, {
      draw: (position) => element.style.setProperty('--wheel-at', String(position)),
      centre: (item, byHand) => centre(item, byHand),
      rest: () => requestAnimationFrame(() => followOwner(0.15)),
    })
    wheel.show(centred, 0)
    return wheel
  })
  const turnByMouseWheel = useEffectEvent((event: WheelEvent) => {
    const sideways = Math.abs(event.deltaX) > Math.abs(event.deltaY)
    // A page that scrolls past a horizontal wheel must not turn it.
    if (horizontal && !sideways && document.activeElement !== frame.current) return
    event.preventDefault()
    const distance = (sideways ? event.deltaX * readingDirection() : event.deltaY) || event.deltaY
    const notch = event.deltaMode !== 0 || Math.abs(distance) >= 50
    drive.current?.turnBy(notch ? Math.sign(distance) : distance / itemExtent)
  })

  useLayoutEffect(() => {
    const element = frame.current!
    const wheel = start(element)
    drive.current = wheel
    const onWheel = (event: WheelEvent) => turnByMouseWheel(event)
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => {
      wheel.stop()
      element.removeEventListener('wheel', onWheel)
    }
  }, [])

  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what an owner can change.
  useEffect(() => {
    if (drive.current) drive.current.lastItem = lastItem
    followOwner(followSeconds)
  }, [min, max, step, value])

  const readingDirection = () => (getComputedStyle(frame.current!).direction === 'rtl' ? -1 : 1)
  const along = (event: PointerEvent) => (horizontal ? event.clientX * readingDirection() : event.clientY)

  const onPointerDown = (event: PointerEvent<HTMLDivElement>) => {
    if (event.button !== 0) return
    event.currentTarget.setPointerCapture(event.pointerId)
    event.currentTarget.focus({ preventScroll: true }) // browsers do this for a mouse click, not for a touch that drags
    // A tap on a moving wheel only stops it.
    press.current = { from: along(event), dragged: drive.current!.inUse }
    drive.current!.grab(event.timeStamp)
  }
  const onPointerMove = (event: PointerEvent) => {
    if (!press.current) return
    const distance = press.current.from - along(event)
    press.current.dragged ||= Math.abs(distance) > tapDistance
    if (press.current.dragged) drive.current!.drag(distance / itemExtent, event.timeStamp)
  }
  const onPointerEnd = (event: PointerEvent<HTMLDivElement>) => {
    if (!press.current) return
    const tapped = event.type === 'pointerup' && !press.current.dragged
    press.current = null
    drive.current!.release(event.timeStamp)
    if (!tapped) return
    const box = event.currentTarget.getBoundingClientRect()
    const middle = horizontal ? (box.left + box.width / 2) * readingDirection() : box.top + box.height / 2
    drive.current!.turnBy(Math.round((along(event) - middle) / itemExtent))
  }
  const onKeyDown = (event: KeyboardEvent) => {
    const forward = horizontal ? readingDirection() : 1
    const turns: Record<string, number> = {
      ArrowUp: 1,
      ArrowDown: -1,
      ArrowRight: forward,
      ArrowLeft: -forward,
      PageUp: 10,
      PageDown: -10,
      Home: -Infinity,
      End: Infinity,
    }
    const items = turns[event.key]
    if (items === undefined) return
    event.preventDefault()
    drive.current!.turnBy(items)
  }

  const radius = (length * diameterRatio) / 2
  const degreesBetween = ((itemExtent / radius) * 180) / Math.PI
  const reach = Math.ceil(length / itemExtent / 2) + 2
  const first = Math.max(centred - reach, 0)
  const items = Array.from({ length: Math.min(centred + reach, lastItem) - first + 1 }, (_, i) => first + i)

  return (
    <Box
      ref={frame}
      role="spinbutton"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={wheelValueOf(range, centred)}
      aria-valuetext={textOf(wheelValueOf(range, centred))}
      onPointerDown={onPointerDown}
      onPointerMove={onPointerMove}
      onPointerUp={onPointerEnd}
      onPointerCancel={onPointerEnd}
      onKeyDown={onKeyDown}
      // A button that is pressed next must get the target value, not one that the wheel is passing.
      onBlur={() => drive.current!.settle()}
      sx={{
        position: 'absolute',
        inset: 0,
        borderRadius: 'inherit',
        cursor: 'grab',
        touchAction: horizontal ? 'pan-y' : 'pan-x',
        userSelect: 'none',
        '&:active': { cursor: 'grabbing' },
        '&:focus-visible': {
          outline: (theme) => `2px solid ${theme.palette.primary.main}`,
          outlineOffset: 2,
        },
        // The touch target extends beyond the visible wheel.
        '&::before': { content: '""', position: 'absolute', inset: -6 },
        '& .wheel-window': {
          position: 'absolute',
          inset: 0,
          overflow: 'hidden',
          maskImage: `linear-gradient(to ${horizontal ? 'right' : 'bottom'}, transparent, #000 6px calc(100% - 6px), transparent)`,
        },
        // Each item is placed on the wheel's rim and drawn flat, so that its text stays sharp.
        '& .wheel-item': {
          '--angle': `clamp(-90deg, (var(--item) - var(--wheel-at)) * ${degreesBetween}deg, 90deg)`,
          '--near': `calc(1 / (1 + (1 - cos(var(--angle))) * ${radius * perspective}))`,
          '--along': `calc(sin(var(--angle)) * var(--near) * ${radius}px)`,
          '--flat': 'calc(cos(var(--angle)) * var(--near))',
          position: 'absolute',
          inset: 0,
          margin: 'auto',
          [horizontal ? 'width' : 'height']: itemExtent,
          display: 'grid',
          placeItems: 'center',
          whiteSpace: 'nowrap',
          opacity: 'cos(var(--angle))',
          translate: horizontal ? 'calc(var(--along) * var(--reading-direction, 1))' : '0 var(--along)',
          scale: horizontal ? 'var(--flat) var(--near)' : 'var(--near) var(--flat)',
        },
      }}
    >
      <div className="wheel-window">
        {items.map((item) => (
          <div key={item} className="wheel-item" dir="auto" style={{ '--item': item } as CSSProperties}>
            {drawItem(wheelValueOf(range, item), item === centred)}
          </div>
        ))}
      </div>
    </Box>
  )
}
