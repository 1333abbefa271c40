import type { Point, Size } from '../../basics/rect'
import { type PanZoom, PanZoomGesture, wheelZoom, zoomAbout } from '../../ui/pictures/pan-zoom'
import type { Interaction } from './interaction'
import { openCanvas } from './open-canvas'
import { planTouch, type TouchPlan } from './touch-plan'
import { keptInView } from './uncovered-part'
import { ViewGlide } from './view-glide'
import { moveGridView } from './view-steps'
import { gridView, gridZoomLimits, pointInView } from './view-transform'

/** Movements up to this number of pixels are ignored. */
const moveThresholds = { touch: 8, pen: 4, mouse: 3 } as const
/** A stroke that has lasted longer is kept when a second finger arrives. */
const intentionalAfterMs = 1000
/** The only finger on the grid, as long as it does not move the view. */
interface Touch {
  readonly pointer: number
  readonly from: Point
  readonly time: number
  readonly plan: TouchPlan
  stroke: Interaction | null
  hasMoved: boolean
  wasHeld: boolean
}

/** A grid that reacts to gestures. */
export interface TouchedGrid {
  readonly planTouch: (at: Point, press: PointerEvent) => TouchPlan
  readonly view: () => PanZoom
  readonly showView: (view: PanZoom) => void
  /** The size of the drawing before zooming. */
  readonly shownSize: () => Size
}

const openGrid: TouchedGrid = {
  planTouch,
  view: gridView,
  showView: moveGridView,
  shownSize: () => openCanvas().shownSize,
}

/** Handles touch, pen, mouse and wheel on a grid. Returns the function that stops it. */
export function handleGridGestures(frame: HTMLElement, grid: TouchedGrid = openGrid): () => void {
  const gestures = new GridGestures(frame, grid)
  const listening = new AbortController()
  const options = { signal: listening.signal }
  frame.addEventListener('pointerdown', gestures.down, options)
  frame.addEventListener('pointermove', gestures.move, options)
  frame.addEventListener('pointerup', gestures.up, options)
  frame.addEventListener('pointercancel', gestures.cancel, options)
  frame.addEventListener('wheel', gestures.wheel, { ...options, passive: false })
  return () => {
    listening.abort()
    gestures.end()
  }
}

/**
 * Includes the intermediate positions since the last event, if the browser provides them. Some do not, and none does
 * for pages without https.
 */
function coalescedEvents(event: PointerEvent): readonly PointerEvent[] {
  const passed = event.getCoalescedEvents?.() ?? []
  return passed.length > 0 ? passed : [event]
}

/** Interprets pointers: one finger uses the tool, two pan and zoom the view. */
class GridGestures {
  private fingers = new PanZoomGesture()
  private touch: Touch | null = null
  private pen: number | null = null
  private restTimer: ReturnType<typeof setTimeout> | undefined
  private readonly glide = new ViewGlide()

  constructor(
    private readonly frame: HTMLElement,
    private readonly grid: TouchedGrid,
  ) {}

  readonly down = (event: PointerEvent): void => {
    // While a pen is in use, touches come from the resting hand.
    if (this.pen !== null) return
    if (event.pointerType === 'pen') {
      this.interrupt()
      this.fingers = new PanZoomGesture()
      this.pen = event.pointerId
    }
    const isFirst = this.fingers.fingerCount === 0
    const isWheelButton = event.button === 1
    if (event.button !== 0 && !isWheelButton) return
    this.glide.stop()
    const at = this.pointAt(event)
    this.frame.setPointerCapture(event.pointerId)
    this.fingers.put(event.pointerId, at)
    if (isFirst && !isWheelButton) this.begin(at, event)
    else this.interrupt()
  }

  readonly move = (event: PointerEvent): void => {
    const at = this.pointAt(event)
    if (!this.touch) {
      const view = this.grid.view()
      const next = this.fingers.move(event.pointerId, at, view, gridZoomLimits)
      if (next === view) return
      this.show(next)
      this.glide.record({ x: next.x, y: next.y, time: event.timeStamp })
    } else if (this.touch.pointer === event.pointerId) {
      this.fingers.put(event.pointerId, at)
      this.continueStroke(this.touch, event)
    }
  }

  readonly up = ({ pointerId, timeStamp }: PointerEvent): void => {
    this.lift(pointerId)
    if (!this.touch) this.startGlide(timeStamp)
    if (this.touch?.pointer !== pointerId) return
    const { stroke, plan, hasMoved, wasHeld } = this.touch
    this.clearTouch()
    stroke?.end()
    if (!hasMoved && !wasHeld) plan.tap()
  }

  readonly cancel = ({ pointerId }: PointerEvent): void => {
    this.lift(pointerId)
    if (this.touch?.pointer === pointerId) this.interrupt()
  }

  readonly wheel = (event: WheelEvent): void => {
    event.preventDefault()
    this.glide.stop()
    const view = this.grid.view()
    if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) this.show({ ...view, x: view.x - event.deltaX })
    else this.show(zoomAbout(view, this.pointAt(event), wheelZoom(event), gridZoomLimits))
  }

  end(): void {
    this.glide.stop()
    this.interrupt()
  }

  private begin(from: Point, press: PointerEvent): void {
    const plan = this.grid.planTouch(from, press)
    const stroke = plan.immediate ?? null
    const touch: Touch = {
      pointer: press.pointerId,
      from,
      time: press.timeStamp,
      plan,
      stroke,
      hasMoved: false,
      wasHeld: false,
    }
    this.touch = touch
    stroke?.start(from)
    if (plan.hold) this.restTimer = setTimeout(() => this.startHold(touch), plan.hold.delay)
  }

  private startHold(touch: Touch): void {
    touch.wasHeld = true
    touch.stroke = touch.plan.hold!.begin()
    if (touch.stroke) {
      touch.stroke.start(touch.from)
    } else {
      this.clearTouch()
      this.lift(touch.pointer)
    }
  }

  private continueStroke(touch: Touch, event: PointerEvent): void {
    if (!touch.hasMoved) {
      const at = this.pointAt(event)
      const distance = Math.hypot(at.x - touch.from.x, at.y - touch.from.y)
      if (distance <= moveThresholds[event.pointerType as keyof typeof moveThresholds]) return
      touch.hasMoved = true
      clearTimeout(this.restTimer)
      if (!touch.stroke) {
        if (!touch.plan.drag) {
          this.clearTouch()
          return
        }
        touch.stroke = touch.plan.drag
        touch.stroke.start(touch.from)
      }
    }
    for (const passed of coalescedEvents(event)) touch.stroke!.move(this.pointAt(passed))
  }

  /** Called when a finger is lifted. The view only glides on if it was the last one. */
  private startGlide(now: number): void {
    if (this.fingers.fingerCount > 0) {
      this.glide.stop()
      return
    }
    this.glide.start(now, ({ x, y }) => {
      const view = this.grid.view()
      this.show({ ...view, x: view.x + x, y: view.y + y })
    })
  }

  /**
   * Ends the current stroke, because the fingers now do something else. A long stroke is kept, a short one is undone.
   */
  private interrupt(): void {
    const { touch } = this
    this.clearTouch()
    if (!touch?.stroke) return
    const isIntentional = touch.hasMoved && performance.now() - touch.time > intentionalAfterMs
    if (isIntentional) touch.stroke.end()
    else touch.stroke.cancel()
  }

  private clearTouch(): void {
    clearTimeout(this.restTimer)
    this.touch = null
  }

  private lift(pointer: number): void {
    this.fingers.lift(pointer)
    if (this.pen === pointer) this.pen = null
  }

  private pointAt({ clientX, clientY }: { readonly clientX: number; readonly clientY: number }): Point {
    return pointInView(this.frame, { x: clientX, y: clientY })
  }

  private show(view: PanZoom): void {
    const { clientWidth: width, clientHeight: height } = this.frame
    this.grid.showView(keptInView(view, this.grid.shownSize(), { width, height }))
  }
}
