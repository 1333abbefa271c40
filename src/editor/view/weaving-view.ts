import type { Point, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { watchReads } from '../../basics/store'
import { firstBeadPicked } from '../../instructions/word_chart/step-display'
import { glide } from '../../ui/motion'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { activeStepCells, classicReadingMode, tutorialModeProvider } from '../state/tutorial-mode'
import type { CanvasGeometry } from './canvas-geometry'
import { openCanvas } from './open-canvas'
import { gridRotationProvider, gridView, showGridView } from './view-transform'

/** Around the piece, in pixels: room for the arrow and for the numbers of the rows. */
const margin = { x: 38, y: 26 }
/** Pixels of a drawing unit. Smaller beads could not be told apart, larger ones show nothing of the piece. */
const scales = { least: 5, most: 18 }
const glideSeconds = 0.15

/** What the present step covers of the turned drawing. */
interface Woven {
  readonly middle: Point
  readonly size: Size
  /** Where the needle begins. */
  readonly start: Point
}

/**
 * While a piece is woven, the row under the needle stands still at half the height and the pattern moves. Who
 * moves or enlarges the pattern keeps that view; then only beads that would lie outside are brought in.
 */
export function followNeedle(frame: HTMLElement): () => void {
  let before: PanZoom | null = null
  let ours: PanZoom | null = null
  let last: Woven | null = null
  let stopGlide = () => {}

  const show = (view: PanZoom) => {
    ours = view
    showGridView(view)
  }
  const follow = (isStep: boolean) => {
    stopGlide()
    const canvas = openCanvas()
    const now = wovenPart(canvas)
    const size = { width: frame.clientWidth, height: frame.clientHeight }
    if (!now || size.width * size.height === 0) return
    const old = gridView()
    const isMoved = ours !== null && !isSame(ours, old)
    const next = isMoved && last ? keptView(canvas, size, last, now) : standingView(canvas, size, now)
    last = now
    if (isSame(next, old)) return
    // A view that the weaver chose stays the weaver's.
    const set = isMoved ? showGridView : show
    const isStill = !isStep || matchMedia('(prefers-reduced-motion: reduce)').matches
    if (isStill || next.scale !== old.scale) return set(next)
    stopGlide = glide(0, 1, glideSeconds, (part) =>
      set({
        x: old.x + part * (next.x - old.x),
        y: old.y + part * (next.y - old.y),
        scale: next.scale,
      }),
    )
  }
  const update = () => {
    const { isActive } = tutorialModeProvider.getState()
    if (isActive) {
      const isStep = before !== null
      before ??= gridView()
      follow(isStep)
    } else if (before) {
      stopGlide()
      showGridView(before)
      before = ours = last = null
    }
  }

  const stopWatching = watchReads(
    () => [tutorialModeProvider.getState(), gridRotationProvider.getState()],
    update,
  )
  const resized = new ResizeObserver(() => before && follow(false))
  resized.observe(frame)
  update()
  return () => {
    stopGlide()
    stopWatching()
    resized.disconnect()
  }
}

function wovenPart(canvas: CanvasGeometry): Woven | null {
  const points = activeStepCells().flatMap((cell) => {
    const bead = canvas.beadOf(cell, { x: 0, y: 0 })
    return bead ? [canvas.screenToShown(canvas.gridToScreen(bead))] : []
  })
  if (points.length === 0) return null
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  return {
    middle: { x: (left + right) / 2, y: (top + bottom) / 2 },
    size: { width: right - left, height: bottom - top },
    start: points[isFromEnd() ? points.length - 1 : 0],
  }
}

/** Rows that go left are listed as they lie on the table, unless their beads follow the needle. */
function isFromEnd(): boolean {
  const { steps, currentStepIndex, stepSize } = tutorialModeProvider.getState()
  const step = steps[currentStepIndex]
  const display = { stepSize, classicReadingMode: classicReadingMode.getState(), pickupGrouping: false }
  return step !== undefined && firstBeadPicked(step, display) !== step.positions[0]
}

/** The whole width, with the step at half the height. Only at the ends of the piece the step travels. */
function standingView({ shownSize }: CanvasGeometry, frame: Size, { middle, size, start }: Woven): PanZoom {
  const scale = clamp((frame.width - 2 * margin.x) / shownSize.width, scales.least, scales.most)
  const along = (length: number, room: number, at: number, edge: number) => {
    const most = Math.max(0, (scale * length - room) / 2 + edge)
    return clamp(scale * (length / 2 - at), -most, most)
  }
  // Of a row that is wider than the screen, its beginning is seen.
  const isWide = scale * size.width > frame.width - 2 * margin.x
  return {
    x: along(shownSize.width, frame.width, (isWide ? start : middle).x, margin.x),
    y: along(shownSize.height, frame.height, middle.y, margin.y),
    scale,
  }
}

/** The weaver's own zoom, the new step where the last one was, and no bead of it outside. */
function keptView({ shownSize }: CanvasGeometry, frame: Size, last: Woven, now: Woven): PanZoom {
  const { x, y, scale } = gridView()
  const inside = (pan: number, length: number, room: number, at: number, size: number) => {
    const most = Math.max(0, (room - scale * size) / 2 - margin.y)
    const seenAt = pan + scale * (at - length / 2)
    return pan + clamp(seenAt, -most, most) - seenAt
  }
  const moved = y + scale * (last.middle.y - now.middle.y)
  return {
    x: inside(x, shownSize.width, frame.width, now.middle.x, now.size.width),
    y: inside(moved, shownSize.height, frame.height, now.middle.y, now.size.height),
    scale,
  }
}

const isSame = (one: PanZoom, other: PanZoom) =>
  one.x === other.x && one.y === other.y && one.scale === other.scale
