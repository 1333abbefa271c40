import type { Point, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { watchReads } from '../../basics/store'
import { firstBeadPicked } from '../../instructions/word-chart/step-display'
import type { WordChartStep } from '../../instructions/word-chart/step-model'
import { glide } from '../../ui/motion'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { starLensProvider } from '../state/star-lens'
import { classicReadingMode, tutorialModeProvider } from '../state/tutorial-mode'
import type { CanvasGeometry } from './canvas-geometry'
import { openCanvas } from './open-canvas'
import { lendView, takeViewBack } from './opening-view'
import { gridRotationProvider, gridView, showGridView } from './view-transform'

/** Space around the piece in pixels, for the arrow and the row numbers. */
const margin = { x: 38, y: 26 }
/** The limits of the scale in pixels per drawing unit: beads must be distinguishable, and some of the piece visible. */
const scales = { least: 5, most: 18 }
const glideSeconds = 0.15

/** The part of the rotated drawing that the current step covers. */
interface Woven {
  readonly middle: Point
  readonly size: Size
  /** Where the step begins. */
  readonly start: Point
}

/**
 * During guided weaving, keeps the current row at half the height of the view while the pattern moves. If the weaver
 * moves or zooms the pattern, that view is kept until the pattern is rotated; from then on it only moves when beads
 * would be outside.
 */
export function followNeedle(frame: HTMLElement): () => void {
  /** The view that was last set automatically. Undefined starts again with the standard view. */
  let ours: PanZoom | undefined
  let last: Woven | undefined
  let drawing = drawingOfPiece()
  let stopGlide = () => {}

  const show = (view: PanZoom) => {
    ours = view
    showGridView(view)
  }
  const follow = (glides: boolean) => {
    stopGlide()
    const canvas = openCanvas()
    // A step without beads (a heading) does not move the pattern. At the start, the next step with beads is shown.
    const now = wovenPart(canvas, ours ? activeStep() : nextStepWithBeads())
    const size = { width: frame.clientWidth, height: frame.clientHeight }
    if (!now || size.width * size.height === 0) return
    const old = gridView()
    const isMoved = ours !== undefined && !isSame(ours, old)
    const next = isMoved && last ? keptView(canvas, size, last, now) : standingView(canvas, size, now)
    last = now
    if (isSame(next, old)) return
    // Keeps a view that the weaver has chosen.
    const set = isMoved ? showGridView : show
    const isStill = !glides || matchMedia('(prefers-reduced-motion: reduce)').matches
    if (isStill || next.scale !== old.scale) return set(next)
    stopGlide = glide(0, 1, glideSeconds, (part) =>
      set({
        x: old.x + part * (next.x - old.x),
        y: old.y + part * (next.y - old.y),
        scale: next.scale,
      }),
    )
  }
  const beginAnew = () => {
    stopGlide()
    ours = last = undefined
    drawing = drawingOfPiece()
  }
  const update = () => {
    const { isActive } = tutorialModeProvider.getState()
    if (!isActive || drawing !== drawingOfPiece()) beginAnew()
    if (!isActive) return takeViewBack()
    lendView()
    follow(ours !== undefined)
  }

  const stopWatching = watchReads(() => [tutorialModeProvider.getState(), drawingOfPiece()], update)
  const resized = new ResizeObserver(() => tutorialModeProvider.getState().isActive && follow(false))
  resized.observe(frame)
  update()
  return () => {
    stopGlide()
    stopWatching()
    resized.disconnect()
  }
}

/** Changes when the piece is rotated, and when a star switches to its single squares. */
const drawingOfPiece = () => `${gridRotationProvider.getState()} ${starLensProvider.getState().shows}`

const activeStep = ({ steps, currentStepIndex } = tutorialModeProvider.getState()) => steps[currentStepIndex]

function nextStepWithBeads(): WordChartStep | undefined {
  const { steps, currentStepIndex } = tutorialModeProvider.getState()
  return steps.find(({ positions }, index) => index >= currentStepIndex && positions.length > 0)
}

function wovenPart(canvas: CanvasGeometry, step: WordChartStep | undefined): Woven | null {
  const points = (step?.positions ?? []).flatMap((cell) => {
    const bead = canvas.beadOf(cell, { x: 0, y: 0 })
    return bead ? [canvas.screenToShown(canvas.gridToScreen(bead))] : []
  })
  if (!step || points.length === 0) return null
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)]
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  return {
    middle: { x: (left + right) / 2, y: (top + bottom) / 2 },
    size: { width: right - left, height: bottom - top },
    start: points[isFromEnd(step) ? points.length - 1 : 0],
  }
}

/** Rows that are read to the left are listed in table order, unless their beads follow the needle. */
function isFromEnd(step: WordChartStep): boolean {
  const { stepSize } = tutorialModeProvider.getState()
  const display = { stepSize, classicReadingMode: classicReadingMode.getState(), pickupGrouping: false }
  return firstBeadPicked(step, display) !== step.positions[0]
}

/** The position to show on one axis of the view and the length that the step takes there, in drawing units. */
interface Seen {
  readonly at: number
  readonly length: number
}

/** The centre of a step, or the beginning of one that is longer than the view. */
function seenAlong(middle: number, length: number, start: number, room: number): Seen {
  if (length <= room) return { at: middle, length }
  return { at: start + Math.sign(middle - start) * (room / 2), length: room }
}

/** The part of the step that fits into the view. */
function seenPart(frame: Size, scale: number, { middle, size, start }: Woven): { across: Seen; down: Seen } {
  const [width, height] = [(frame.width - 2 * margin.x) / scale, (frame.height - 2 * margin.y) / scale]
  return {
    across: seenAlong(middle.x, size.width, start.x, width),
    down: seenAlong(middle.y, size.height, start.y, height),
  }
}

function fittedScale(piece: Size, frame: Size): number {
  const across = (frame.width - 2 * margin.x) / piece.width
  const down = (frame.height - 2 * margin.y) / piece.height
  if (gridRotationProvider.getState() % 2 === 0) return across
  // A rotated bracelet has vertical rows. Shorter pieces are shown whole.
  return piece.width > 2 * piece.height ? down : Math.min(across, down)
}

/**
 * Shows the full width of the piece with the current step at half the height. Only near the ends of the piece the step
 * moves instead.
 */
function standingView({ shownSize }: CanvasGeometry, frame: Size, now: Woven): PanZoom {
  const scale = clamp(fittedScale(shownSize, frame), scales.least, scales.most)
  const along = (length: number, room: number, { at }: Seen, edge: number) => {
    const most = Math.max(0, (scale * length - room) / 2 + edge)
    return clamp(scale * (length / 2 - at), -most, most)
  }
  const { across, down } = seenPart(frame, scale, now)
  return {
    x: along(shownSize.width, frame.width, across, margin.x),
    y: along(shownSize.height, frame.height, down, margin.y),
    scale,
  }
}

/** Keeps the weaver's zoom, puts the new step where the last one was, and makes all of its beads visible. */
function keptView({ shownSize }: CanvasGeometry, frame: Size, last: Woven, now: Woven): PanZoom {
  const { x, y, scale } = gridView()
  const inside = (pan: number, side: number, room: number, { at, length }: Seen) => {
    const most = Math.max(0, (room - scale * length) / 2)
    const seenAt = pan + scale * (at - side / 2)
    return pan + clamp(seenAt, -most, most) - seenAt
  }
  const moved = y + scale * (last.middle.y - now.middle.y)
  const { across, down } = seenPart(frame, scale, now)
  return {
    x: inside(x, shownSize.width, frame.width - 2 * margin.x, across),
    y: inside(moved, shownSize.height, frame.height - 2 * margin.y, down),
    scale,
  }
}

const isSame = (one: PanZoom, other: PanZoom) =>
  one.x === other.x && one.y === other.y && one.scale === other.scale
