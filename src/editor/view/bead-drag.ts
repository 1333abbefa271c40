import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { selectionTick } from '../../platform/device/haptics'
import type { ClipboardContent } from '../state/clipboard-content'

/** A place where dragged beads can be let go. Points are those of the page. */
export interface BeadDropTarget {
  readonly accepts?: (content: ClipboardContent) => boolean
  /** Tells whether the beads can be seen where they would come to lie. */
  readonly hover: (content: ClipboardContent, at: Point) => boolean
  /** The beads are over it no longer, or have been dropped. */
  readonly leave: () => void
  readonly drop: (content: ClipboardContent, at: Point) => void
}

/** Beads on their way from one grid to another, under a finger. */
interface BeadDrag {
  readonly content: ClipboardContent
  readonly at: Point
  readonly over: Element | null
  /** The place below shows the beads; the finger need not. */
  readonly isPreviewed: boolean
}

export const beadDragProvider = createStore<BeadDrag | null>(null)

/** How long a finger rests on beads before it lifts them. */
export const liftDelay = 250

const targets = new Map<Element, BeadDropTarget>()

export function acceptBeads(element: Element, target: BeadDropTarget): () => void {
  targets.set(element, target)
  return () => targets.delete(element)
}

/** The finger, pen or mouse that holds the beads. */
export type Press = Pick<PointerEvent, 'pointerId' | 'clientX' | 'clientY'>

/** The pressed finger has the beads until it leaves the screen. One drag for all grids and the clipboard. */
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
    hear: (event: WindowEventMap[Name]) => void,
  ) => window.addEventListener(name, hear, { signal: listening.signal, capture: true })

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

/** For a picture of beads: a finger that rests on it lifts them. */
export function liftAfterHold(press: Press, content: () => ClipboardContent | null): void {
  const waiting = new AbortController()
  const timer = setTimeout(() => {
    waiting.abort()
    const beads = content()
    if (beads) startBeadDrag(beads, press)
  }, liftDelay)
  const giveUp = () => {
    clearTimeout(timer)
    waiting.abort()
  }
  const options = { signal: waiting.signal, capture: true }
  window.addEventListener('pointerup', giveUp, options)
  window.addEventListener('pointercancel', giveUp, options)
  window.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => {
      if (Math.hypot(clientX - press.clientX, clientY - press.clientY) > tremble) giveUp()
    },
    options,
  )
}

/** A finger that moves further does not rest. */
const tremble = 8
