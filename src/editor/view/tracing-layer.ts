/*
 * Draws the tracing photograph over the grid and lets pointers and the wheel move, zoom, stretch
 * or sample it. The tracing state links the two halves: gestures write their result there, and the
 * layout reads it together with the canvas and sets the element styles. The place is stored
 * relative to the grid's drawing, so it is converted to the screen for each layout and gesture.
 * The picture must have loaded before, because its natural size enters these conversions.
 */
import { type Affine, combineTransforms, transformPoint } from '../../basics/affine'
import { argbOf, cssColour, relativeLuminance } from '../../basics/argb'
import { type Point, rectFromCorners, type Size } from '../../basics/rect'
import { watchReads } from '../../basics/store'
import { addColorToPalette, setCurrentColour } from '../../colour/palette/palette-state'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { PanZoomGesture, unmoved, wheelZoom } from '../../ui/pictures/pan-zoom'
import { eyeDropperModeProvider, huefindModeProvider, recordSampledColour } from '../state/tool-modes'
import { stretchTracingImage, tracingImageProvider } from '../state/tracing-image'
import { openCanvas } from './open-canvas'
import {
  fittedPlace,
  movedPlace,
  photoPixelAt,
  photoToScreen,
  photoZoomLimits,
  placeAsView,
  zoomedPhoto,
} from './tracing-place'
import { pointInView } from './view-transform'

interface TracingElements {
  /** Has the size of the grid's view. */
  readonly frame: HTMLElement
  readonly photo: HTMLImageElement
  /** The frame around the photograph while it can be moved. */
  readonly edge: HTMLElement
  /** Shows the colour that the eye dropper has taken. */
  readonly swatch: HTMLElement
}

/**
 * Shows the loaded photograph at its place among the beads and enables gestures. Returns the function that stops both.
 */
export function showTracingImage(elements: TracingElements): () => void {
  const { frame } = elements
  const stops = [
    watchReads(
      () => layOut(elements),
      () => {},
    ),
    clearUnusedSample(),
    handlePhotoGestures(elements),
  ]
  // The frame's size is not in a store, so a change of it has to trigger the layout separately.
  const size = new ResizeObserver(() => layOut(elements))
  size.observe(frame)
  return () => {
    size.disconnect()
    for (const stop of stops) stop()
  }
}

const sizeOf = ({ photo }: TracingElements): Size => ({
  width: photo.naturalWidth,
  height: photo.naturalHeight,
})

const viewOf = ({ frame }: TracingElements): Size => ({
  width: frame.clientWidth,
  height: frame.clientHeight,
})

function layOut(elements: TracingElements): void {
  const { photo, edge, swatch } = elements
  const tracing = tracingImageProvider.getState()
  const canvas = openCanvas()
  const [size, view] = [sizeOf(elements), viewOf(elements)]
  // A view without area gives no scale to fit the photograph to; the observer calls again once it
  // has a size.
  if (view.width * view.height === 0) return
  if (!tracing.place) {
    tracingImageProvider.setState({ place: fittedPlace(size, view, canvas) })
    return // it is drawn as soon as its place is known
  }
  const toScreen = photoToScreen(tracing, canvas)!
  // The transform to the screen starts from a square with sides of 1, so the element's pixels are
  // divided by its natural size first: x = 200 of a photograph 200 wide becomes 1.
  const matrix = combineTransforms([1 / size.width, 0, 0, 1 / size.height, 0, 0], toScreen)
  photo.style.transform = `matrix(${matrix.join()})`

  const { left, top, width, height } = rectFromCorners(
    transformPoint(toScreen, { x: 0, y: 0 }),
    transformPoint(toScreen, { x: 1, y: 1 }),
  )
  edge.hidden = tracing.isLocked
  Object.assign(edge.style, { width: `${width}px`, height: `${height}px`, translate: `${left}px ${top}px` })

  swatch.hidden = !tracing.sample
  if (!tracing.sample) return
  const { point, colour } = tracing.sample
  // The sample's point is a fraction of the photograph's sides, so the swatch stays on its spot
  // when the photograph moves.
  const { x, y } = transformPoint(toScreen, point)
  swatch.style.translate = `${x - 12}px ${y - 12}px`
  swatch.style.background = cssColour(colour)
  swatch.style.borderColor = relativeLuminance(colour) > 0.5 ? '#000' : '#fff'
}

/** Hides the eye dropper's sample when the eye dropper is switched off. */
function clearUnusedSample(): () => void {
  const isPicking = () => eyeDropperModeProvider.getState() || huefindModeProvider.getState()
  return watchReads(isPicking, () => {
    if (!isPicking()) tracingImageProvider.setState({ sample: null })
  })
}

/** Smaller movements still count as a tap. */
const tapTolerancePx = 10

function handlePhotoGestures(elements: TracingElements): () => void {
  const { frame } = elements
  const gesture = new PanZoomGesture()
  let tapAt: Point | null = null
  const pointOf = (event: MouseEvent) => pointInView(frame, { x: event.clientX, y: event.clientY })

  // Derives pan and zoom from the stored place, lets the gesture change them and applies the
  // difference to the place, so there is no second copy of the view that could drift from it.
  const change = (next: (view: typeof unmoved) => typeof unmoved) => {
    const { place } = tracingImageProvider.getState()
    if (!place) return
    const canvas = openCanvas()
    const view = placeAsView(place, sizeOf(elements), viewOf(elements), canvas)
    tracingImageProvider.setState({ place: movedPlace(place, view, next(view), canvas) })
  }
  const isStretching = () => tracingImageProvider.getState().stretchMode !== 'none'

  const listeners = {
    pointerdown(event: PointerEvent) {
      if (event.button !== 0) return
      frame.setPointerCapture(event.pointerId)
      gesture.put(event.pointerId, pointOf(event))
      // A second finger makes this a pinch, which must not end as a tap.
      tapAt = gesture.fingerCount === 1 ? pointOf(event) : null
    },
    pointermove(event: PointerEvent) {
      // A mouse also reports moves while no button is down.
      if (gesture.fingerCount === 0) return
      const at = pointOf(event)
      if (tapAt && Math.hypot(at.x - tapAt.x, at.y - tapAt.y) < tapTolerancePx) return
      tapAt = null
      if (isStretching()) {
        // Each move starts from the unmoved view, so the scale is the factor of this event alone
        // and not of the whole pinch.
        stretchTracingImage(gesture.move(event.pointerId, at, unmoved, { least: 0.1, most: 10 }).scale)
      } else {
        change((view) => gesture.move(event.pointerId, at, view, photoZoomLimits))
      }
    },
    pointerup(event: PointerEvent) {
      gesture.lift(event.pointerId)
      if (tapAt && eyeDropperModeProvider.getState()) sampleTracingPixel(elements, tapAt)
      tapAt = null
    },
    pointercancel(event: PointerEvent) {
      gesture.lift(event.pointerId)
      tapAt = null
    },
    wheel(event: WheelEvent) {
      event.preventDefault()
      // A wheel step of 100 gives the factor 0.95, one of -100 gives 1.05.
      if (isStretching()) stretchTracingImage(1 - event.deltaY * 0.0005)
      else change((view) => zoomedPhoto(view, pointOf(event), wheelZoom(event)))
    },
  }
  const all = Object.entries(listeners) as [string, EventListener][]
  // The wheel listener prevents scrolling, which browsers do not allow in a passive listener.
  for (const [name, listener] of all) frame.addEventListener(name, listener, { passive: false })
  return () => {
    for (const [name, listener] of all) frame.removeEventListener(name, listener)
  }
}

/** Selects the bead for painting that is most similar to this point of the photograph. */
function sampleTracingPixel(elements: TracingElements, at: Point): void {
  const size = sizeOf(elements)
  const toScreen: Affine | null = photoToScreen(tracingImageProvider.getState(), openCanvas())
  const pixel = toScreen && photoPixelAt(toScreen, at, size)
  if (!pixel) return
  const canvas = hiddenCanvas(1, 1)
  // Shifts the photograph so that the wanted pixel lands on the single pixel of the canvas: for
  // (50, 100) it is drawn at (-50, -100).
  canvas.drawImage(elements.photo, -pixel.x, -pixel.y)
  const [red, green, blue, alpha] = canvas.getImageData(0, 0, 1, 1).data
  if (alpha === 0) return
  const colour = argbOf(alpha, red, green, blue)
  recordSampledColour(colour)
  // Half a pixel more gives the pixel's centre: column 50 of 100 is stored as 0.505.
  const point = { x: (pixel.x + 0.5) / size.width, y: (pixel.y + 0.5) / size.height }
  tracingImageProvider.setState({ sample: { point, colour } })
  // While huefind mode is on, the sample is recorded and shown, but not added to the palette here.
  if (!huefindModeProvider.getState()) setCurrentColour(addColorToPalette(colour))
}
