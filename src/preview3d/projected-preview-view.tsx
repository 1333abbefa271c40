/*
 * Paints the piece on a canvas and turns pointer and wheel input into changes of the projection.
 * The projection belongs to the parent: a gesture sends an update function through onChange, the
 * parent renders with the result, and an effect repaints in the next animation frame. The size of
 * the canvas element is observed too, so a new layout also leads to a repaint.
 */
import { type PointerEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { Point, Size } from '../basics/rect'
import type { Piece } from '../stitch/piece'
import { PanZoomGesture, wheelZoom, zoomAbout } from '../ui/pictures/pan-zoom'
import styles from './projected-preview-screen.module.css'
import { type Projection, turnedBy, zoomLimits } from './projection'
import { projectionPainter } from './projection-painter'

interface ProjectedPreviewViewProps {
  readonly piece: Piece
  readonly shown: Projection
  /**
   * Takes an update function, because several events can arrive before the next render. Each then
   * builds on the result of the one before, not on an outdated shown.
   */
  readonly onChange: (change: (shown: Projection) => Projection) => void
}

/** Dragging with one finger rotates the piece, pinching zooms. */
export function ProjectedPreviewView({ piece, shown, onChange }: ProjectedPreviewViewProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const [gesture] = useState(() => new PanZoomGesture())
  const size = useSize(canvas)

  useEffect(() => {
    // The cleanup cancels a frame that has not run yet, so quick changes in a row do not each cost
    // a painting.
    const frame = requestAnimationFrame(() => paint(canvas.current!, size, piece, shown))
    return () => cancelAnimationFrame(frame)
  }, [size, piece, shown])

  const move = (event: PointerEvent) => {
    // A mouse also sends moves while it hovers with no button pressed.
    if (gesture.fingerCount === 0) return
    const isPinch = gesture.fingerCount > 1
    // Starts from zero offset and scale 1, so the result is the change of this event alone. The
    // limits are applied later, in zoomed.
    const { x, y, scale } = gesture.move(event.pointerId, pointOf(event), { x: 0, y: 0, scale: 1 }, anyScale)
    onChange((now) => (isPinch ? zoomed(now, scale) : turnedBy(piece, now, x, y)))
  }
  const lift = (event: PointerEvent) => gesture.lift(event.pointerId)
  const zoomByWheel = useEffectEvent((event: WheelEvent) => {
    event.preventDefault()
    onChange((now) => zoomed(now, wheelZoom(event)))
  })
  useEffect(() => {
    const element = canvas.current!
    const onWheel = (event: WheelEvent) => zoomByWheel(event)
    // React's own wheel listeners are passive, and preventDefault has no effect in those. Hence
    // this one is attached by hand, to keep the page from scrolling.
    element.addEventListener('wheel', onWheel, { passive: false })
    return () => element.removeEventListener('wheel', onWheel)
  }, [])

  return (
    <canvas
      ref={canvas}
      className={styles.canvas}
      onPointerDown={(event) => {
        // With the capture, moves and the final lift still arrive here when the finger leaves the
        // canvas. Otherwise the gesture could go on counting a lifted finger.
        event.currentTarget.setPointerCapture(event.pointerId)
        gesture.put(event.pointerId, pointOf(event))
      }}
      onPointerMove={move}
      onPointerUp={lift}
      onPointerCancel={lift}
    />
  )
}

const anyScale = { least: 0, most: Number.POSITIVE_INFINITY }
const pointOf = ({ clientX, clientY }: PointerEvent): Point => ({ x: clientX, y: clientY })

function zoomed(shown: Projection, factor: number): Projection {
  const { scale } = zoomAbout({ x: 0, y: 0, scale: shown.zoom }, { x: 0, y: 0 }, factor, zoomLimits)
  return { ...shown, zoom: scale }
}

const unknownSize: Size = { width: 0, height: 0 }

function useSize(element: React.RefObject<HTMLElement | null>): Size {
  const [size, setSize] = useState(unknownSize)
  useEffect(() => {
    const sizes = new ResizeObserver(([{ contentRect }]) =>
      setSize({ width: contentRect.width, height: contentRect.height }),
    )
    sizes.observe(element.current!)
    return () => sizes.disconnect()
  }, [element])
  return size
}

function paint(canvas: HTMLCanvasElement, size: Size, piece: Piece, shown: Projection): void {
  // The size is 0 × 0 until the observer reports for the first time.
  if (size.width === 0 || size.height === 0) return
  const pixels = Math.min(devicePixelRatio, 2)
  // Setting the width clears the canvas and resets its transform, so the scale below does not add
  // up over paintings. At a pixel ratio of 3, a view 300 wide gets 600 pixels, because the ratio
  // is capped at 2.
  canvas.width = Math.round(size.width * pixels)
  canvas.height = Math.round(size.height * pixels)
  const context = canvas.getContext('2d')!
  context.scale(pixels, pixels)
  projectionPainter(piece, shown)(context, size)
}
