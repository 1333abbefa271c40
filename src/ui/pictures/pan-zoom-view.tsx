/*
 * Turns pointer and wheel events into a new position and scale and reports them to the parent,
 * which must pass them back as `view` before anything moves. The gesture object follows the
 * fingers and derives the next view from the latest one; the result is then kept in the frame
 * unless `free` is set. Points are measured from the frame's top left corner, which is also the
 * origin of the content's transform.
 */
import { Box } from '@mui/material'
import {
  type PointerEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { keptInFrame, type PanZoom, PanZoomGesture, wheelZoom, type ZoomLimits, zoomAbout } from './pan-zoom'

interface PanZoomViewProps extends ZoomLimits {
  readonly view: PanZoom
  readonly onChange: (view: PanZoom) => void
  readonly panEnabled?: boolean
  readonly zoomEnabled?: boolean
  /** Allows the content to leave its frame. */
  readonly free?: boolean
  /** Fills the frame at scale 1. */
  readonly children: ReactNode
}

/** Content that can be panned and zoomed by touch, mouse and mouse wheel. The parent holds the state of the view. */
export function PanZoomView({
  view,
  onChange,
  least,
  most,
  panEnabled = true,
  zoomEnabled = true,
  free = false,
  children,
}: PanZoomViewProps) {
  const frame = useRef<HTMLDivElement>(null)
  // State is used for its lazy initialiser: one gesture object serves the component for its whole
  // life, and changes to it cause no rendering.
  const [gesture] = useState(() => new PanZoomGesture())
  // Several events may arrive before the parent has rendered the first.
  const latest = useRef(view)
  // Takes over what the parent has rendered, so a view that it has reset or altered is the base of
  // the next event.
  useLayoutEffect(() => {
    latest.current = view
  }, [view])

  // Without zoom both limits equal the current scale: at 1.5 they are 1.5 and 1.5, which leaves no
  // other scale to choose.
  const limits = zoomEnabled ? { least, most } : { least: view.scale, most: view.scale }
  const show = (next: PanZoom) => {
    const shown = free ? next : keptInFrame(next, frame.current!.getBoundingClientRect())
    latest.current = shown
    onChange(shown)
  }
  const pointIn = (event: { readonly clientX: number; readonly clientY: number }) => {
    const box = frame.current!.getBoundingClientRect()
    return { x: event.clientX - box.left, y: event.clientY - box.top }
  }

  const onPointerMove = (event: PointerEvent<HTMLDivElement>) => {
    // With no finger down, the mouse is only hovering. When panning is off, one finger does
    // nothing, but two still reach the gesture.
    if (gesture.fingerCount === 0 || (gesture.fingerCount === 1 && !panEnabled)) return
    // Captured only now, so that a tap still reaches the content.
    event.currentTarget.setPointerCapture(event.pointerId)
    show(gesture.move(event.pointerId, pointIn(event), latest.current, limits))
  }
  const lift = (event: PointerEvent) => gesture.lift(event.pointerId)

  // Sees the props of the latest render, so the listener below can stay attached while `view` and
  // the limits change.
  const zoomByWheel = useEffectEvent((event: WheelEvent) => {
    event.preventDefault()
    show(zoomAbout(latest.current, pointIn(event), wheelZoom(event), limits))
  })
  useEffect(() => {
    // React registers its own wheel listeners as passive, where `preventDefault` has no effect and
    // the page would scroll along. Hence this one is added by hand.
    const element = frame.current!
    const onWheel = (event: WheelEvent) => zoomByWheel(event)
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => element.removeEventListener('wheel', onWheel)
  }, [])

  return (
    <Box
      ref={frame}
      dir="ltr"
      onPointerDown={(event) => event.button === 0 && gesture.put(event.pointerId, pointIn(event))}
      onPointerMove={onPointerMove}
      onPointerUp={lift}
      onPointerCancel={lift}
      sx={{ position: 'relative', width: '100%', height: '100%', overflow: 'hidden', touchAction: 'none' }}
    >
      <div
        style={{
          position: 'absolute',
          inset: 0,
          transformOrigin: '0 0',
          transform: `translate(${view.x}px, ${view.y}px) scale(${view.scale})`,
        }}
      >
        {children}
      </div>
    </Box>
  )
}
