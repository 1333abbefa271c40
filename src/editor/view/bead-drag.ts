import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { selectionTick } from '../../platform/device/haptics'
import type { ClipboardContent } from '../state/clipboard-content'

/** A place where dragged beads can be dropped. Points are in page coordinates. */
export interface BeadDropTarget {
  readonly accepts?: (content: ClipboardContent) => boolean
  /**
   * Called while beads are dragged above the target. Returns true when the target itself shows them at their new place.
   */
  readonly hover: (content: ClipboardContent, at: Point) => boolean
  /** Called when the beads have left the target or were dropped. */
  readonly leave: () => void
  readonly drop: (content: ClipboardContent, at: Point) => void
}

/** Beads that are being dragged from one grid to another. */
interface BeadDrag {
  readonly content: ClipboardContent
  readonly at: Point
  readonly over: Element | null
  /** True while the target shows the beads, so that they need not be drawn under the finger. */
  readonly isPreviewed: boolean
}

export const beadDragProvider = createStore<BeadDrag | null>(null)

/** How long a finger has to rest on beads to pick them up. */
export const liftDelayMs = 250

const targets = new Map<Element, BeadDropTarget>()

export function acceptBeads(element: Element, target: BeadDropTarget): () => void {
  targets.set(element, target)
  return () => targets.delete(element)
}

/** The pointer that drags the beads. */
export type Press = Pick<PointerEvent, 'pointerId' | 'clientX' | 'clientY'>

/** Drags the beads with this pointer until it is released. Escape cancels the drag. */
export function startBeadDrag(content: ClipboardContent, press: Press): void {
  const listening = new AbortController()
  const move = (event: Press) => {
    if (event.pointerId === press.pointerId) moveTo({ x: event.clientX, y: event.clientY })
  }
  const finish = (isDropped: boolean) => {
    listening.abort()
    const drag = beadDragProvider.getState()
    const target = drag?.over && targets.get(drag.over)
    if (drag && target) {
      if (isDropped) target.drop(drag.content, drag.at)
      target.leave()
    }
    beadDragProvider.setState(null, true)
  }
  const listen = <Name extends keyof WindowEventMap>(
    name: Name,
    listener: (event: WindowEventMap[Name]) => void,
  ) => window.addEventListener(name, listener, { signal: listening.signal, capture: true })

  listen('pointermove', move)
  listen('pointerup', (event) => {
    if (event.pointerId === press.pointerId) finish(true)
  })
  listen('pointercancel', (event) => {
    if (event.pointerId === press.pointerId) finish(false)
  })
  listen('keydown', (event) => {
    if (event.key === 'Escape') finish(false)
  })
  selectionTick()
  const at = { x: press.clientX, y: press.clientY }
  beadDragProvider.setState({ content, at, over: null, isPreviewed: false }, true)
  moveTo(at)
}

function moveTo(at: Point): void {
  const drag = beadDragProvider.getState()
  if (!drag) return
  const over = document
    .elementsFromPoint(at.x, at.y)
    .find((element) => targets.has(element) && (targets.get(element)!.accepts?.(drag.content) ?? true))
  if (drag.over && drag.over !== over) targets.get(drag.over)?.leave()
  const isPreviewed = over ? targets.get(over)!.hover(drag.content, at) : false
  beadDragProvider.setState({ ...drag, at, over: over ?? null, isPreviewed }, true)
}

/** Starts a drag when a finger rests on a picture of beads. `content` is read at that moment. */
export function liftAfterHold(press: Press, content: () => ClipboardContent | null): void {
  const waiting = new AbortController()
  const timer = setTimeout(() => {
    waiting.abort()
    const beads = content()
    if (beads) startBeadDrag(beads, press)
  }, liftDelayMs)
  const cancel = () => {
    clearTimeout(timer)
    waiting.abort()
  }
  const options = { signal: waiting.signal, capture: true }
  window.addEventListener('pointerup', cancel, options)
  window.addEventListener('pointercancel', cancel, options)
  window.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => {
      if (Math.hypot(clientX - press.clientX, clientY - press.clientY) > moveThresholdPx) cancel()
    },
    options,
  )
}

/** A finger that moves further is not resting. */
const moveThresholdPx = 8
