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
 * moves or enlarges the pattern keeps that view until the pattern is turned; then only beads that would lie outside
 * are brought in.
 */
export function followNeedle(frame: HTMLElement): () => void {
  /** What the needle was last given. Undefined begins anew. */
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
    // A heading alone leaves the pattern where it is. At the beginning it shows where its beads will be.
    const now = wovenPart(canvas, ours ? activeStep() : nextStepWithBeads())
    const size = { width: frame.clientWidth, height: frame.clientHeight }
    if (!now || size.width * size.height === 0) return
    const old = gridView()
    const isMoved = ours !== undefined && !isSame(ours, old)
    const next = isMoved && last ? keptView(canvas, size, last, now) : standingView(canvas, size, now)
    last = now
    if (isSame(next, old)) return
    // A view that the weaver chose stays the weaver's.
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

/** Changes when the piece is turned, and when a star is laid open into its squares. */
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

/** Rows that go left are listed as they lie on the table, unless their beads follow the needle. */
function isFromEnd(step: WordChartStep): boolean {
  const { stepSize } = tutorialModeProvider.getState()
  const display = { stepSize, classicReadingMode: classicReadingMode.getState(), pickupGrouping: false }
  return firstBeadPicked(step, display) !== step.positions[0]
}

/** Where to look along one side of the view, and how much of it the beads of the step take. In drawing units. */
interface Seen {
  readonly at: number
  readonly length: number
}

/** The middle of a step. Of one that is longer than the view, its beginning is seen. */
function seenAlong(middle: number, length: number, start: number, room: number): Seen {
  if (length <= room) return { at: middle, length }
  return { at: start + Math.sign(middle - start) * (room / 2), length: room }
}

/** The step as far as it fits into the view. */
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
  // A turned bracelet has its rows upright. Shorter pieces are seen whole.
  return piece.width > 2 * piece.height ? down : Math.min(across, down)
}

/** The whole width of the piece, with the step at half the height. Only at the ends of the piece the step travels. */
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

/** The weaver's own zoom, the new step where the last one was, and no bead of it outside. */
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
