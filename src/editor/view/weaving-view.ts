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
import { restoreUserView, saveUserView } from './opening-view'
import { gridRotationProvider, gridView, showGridView } from './view-transform'

/** Space around the piece in pixels, for the arrow and the row numbers. */
const margin = { x: 38, y: 26 }
/** The limits of the scale in pixels per drawing unit: beads must be distinguishable, and some of the piece visible. */
const scales = { min: 5, max: 18 }
const glideSeconds = 0.15

/** The part of the rotated drawing that the current step covers. */
interface StepArea {
  readonly middle: Point
  readonly size: Size
  /** Where the step begins. */
  readonly start: Point
}

/**
 * During guided weaving, keeps the current row at half the height of the view while the pattern moves. If the weaver
 * moves or zooms the pattern, each new step appears at the chosen place and zoom, until the pattern is rotated. Returns
 * the function that stops it.
 */
export function followNeedle(frame: HTMLElement): () => void {
  /** The view that was last set automatically. Undefined until the standard view has been shown. */
  let automaticView: PanZoom | undefined
  let last: StepArea | undefined
  let drawing = drawingKey()
  let stopGlide = () => {}

  const show = (view: PanZoom) => {
    automaticView = view
    showGridView(view)
  }
  const follow = (glides: boolean) => {
    stopGlide()
    const canvas = openCanvas()
    // A step without beads (a heading) does not move the pattern. At the start, the next step with beads is shown.
    const now = stepArea(canvas, automaticView ? activeStep() : nextStepWithBeads())
    const size = { width: frame.clientWidth, height: frame.clientHeight }
    if (!now || size.width * size.height === 0) return
    const old = gridView()
    const isMoved = automaticView !== undefined && !isSame(automaticView, old)
    const next = isMoved && last ? viewKeepingZoom(canvas, size, last, now) : centredView(canvas, size, now)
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
  const reset = () => {
    stopGlide()
    automaticView = last = undefined
    drawing = drawingKey()
  }
  const update = () => {
    const { isActive } = tutorialModeProvider.getState()
    if (!isActive || drawing !== drawingKey()) reset()
    if (!isActive) return restoreUserView()
    saveUserView()
    follow(automaticView !== undefined)
  }

  const stopWatching = watchReads(() => [tutorialModeProvider.getState(), drawingKey()], update)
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
const drawingKey = () => `${gridRotationProvider.getState()} ${starLensProvider.getState().shows}`

const activeStep = ({ steps, currentStepIndex } = tutorialModeProvider.getState()) => steps[currentStepIndex]

function nextStepWithBeads(): WordChartStep | undefined {
  const { steps, currentStepIndex } = tutorialModeProvider.getState()
  return steps.find(({ positions }, index) => index >= currentStepIndex && positions.length > 0)
}

function stepArea(canvas: CanvasGeometry, step: WordChartStep | undefined): StepArea | null {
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

/**
 * Whether the step begins at the last of its positions. Rows that are read to the left may still be listed from the
 * left.
 */
function isFromEnd(step: WordChartStep): boolean {
  const { stepSize } = tutorialModeProvider.getState()
  const display = { stepSize, classicReadingMode: classicReadingMode.getState(), pickupGrouping: false }
  return firstBeadPicked(step, display) !== step.positions[0]
}

/** The position to show on one axis of the view and the length that the step takes there, in drawing units. */
interface VisibleSpan {
  readonly at: number
  readonly length: number
}

/** The centre of a step, or the beginning of one that is longer than the view. */
function visibleSpan(middle: number, length: number, start: number, available: number): VisibleSpan {
  if (length <= available) return { at: middle, length }
  return { at: start + Math.sign(middle - start) * (available / 2), length: available }
}

/** The part of the step that fits into the view. */
function visiblePart(
  frame: Size,
  scale: number,
  { middle, size, start }: StepArea,
): { across: VisibleSpan; down: VisibleSpan } {
  const [width, height] = [(frame.width - 2 * margin.x) / scale, (frame.height - 2 * margin.y) / scale]
  return {
    across: visibleSpan(middle.x, size.width, start.x, width),
    down: visibleSpan(middle.y, size.height, start.y, height),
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
function centredView({ shownSize }: CanvasGeometry, frame: Size, now: StepArea): PanZoom {
  const scale = clamp(fittedScale(shownSize, frame), scales.min, scales.max)
  const along = (length: number, available: number, { at }: VisibleSpan, edge: number) => {
    const max = Math.max(0, (scale * length - available) / 2 + edge)
    return clamp(scale * (length / 2 - at), -max, max)
  }
  const { across, down } = visiblePart(frame, scale, now)
  return {
    x: along(shownSize.width, frame.width, across, margin.x),
    y: along(shownSize.height, frame.height, down, margin.y),
    scale,
  }
}

/** Keeps the weaver's zoom, puts the new step where the last one was, and makes all of its beads visible. */
function viewKeepingZoom({ shownSize }: CanvasGeometry, frame: Size, last: StepArea, now: StepArea): PanZoom {
  const { x, y, scale } = gridView()
  const inside = (pan: number, side: number, available: number, { at, length }: VisibleSpan) => {
    const max = Math.max(0, (available - scale * length) / 2)
    const screenAt = pan + scale * (at - side / 2)
    return pan + clamp(screenAt, -max, max) - screenAt
  }
  const moved = y + scale * (last.middle.y - now.middle.y)
  const { across, down } = visiblePart(frame, scale, now)
  return {
    x: inside(x, shownSize.width, frame.width - 2 * margin.x, across),
    y: inside(moved, shownSize.height, frame.height - 2 * margin.y, down),
    scale,
  }
}

const isSame = (one: PanZoom, other: PanZoom) =>
  one.x === other.x && one.y === other.y && one.scale === other.scale
