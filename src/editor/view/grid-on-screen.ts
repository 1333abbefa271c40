import { watchedRead } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import type { CreateGridLayers, GridOverlay, GridPainterConfig } from '../painters/grid-painter-config'
import type { PatternPlaces } from '../painters/pattern-places'
import type { BeadPlace, CanvasGeometry } from './canvas-geometry'

/** A grid and its view. The functions may read stores; the screen is updated when those change. */
export interface GridOnScreen {
  readonly grid: () => GridPainterConfig
  readonly overlay: () => GridOverlay
  readonly canvas: () => CanvasGeometry
  /** Elements around a bead that are not part of the canvas. */
  readonly marks: (canvas: CanvasGeometry) => readonly (readonly [HTMLElement, BeadPlace | null])[]
}

/** The stacked elements that show a grid. */
export interface GridElements {
  readonly frame: HTMLElement
  readonly beads: HTMLCanvasElement
  readonly overlay: HTMLCanvasElement
}

/** A zoom counts as finished after this time without a change. */
const zoomEndDelayMs = 150

/** The parts that may need an update in the next frame. */
type Part = 'grid' | 'beads' | 'overlay'

/** Shows a grid and updates it at most once per frame. Returns the function that stops it. */
export function showGrid(
  { frame, beads, overlay }: GridElements,
  shown: GridOnScreen,
  createLayers: CreateGridLayers,
): () => void {
  let stale = new Set<Part>(['grid', 'beads', 'overlay'])
  let nextFrame = 0
  let zoomTimer: ReturnType<typeof setTimeout> | undefined
  let shownPlaces: PatternPlaces | undefined
  let shownView = shown.canvas().view

  const request = (...parts: Part[]) => {
    for (const part of parts) stale.add(part)
    nextFrame ||= requestAnimationFrame(paint)
  }
  const requestView = () => request('beads', 'overlay')
  const watched = {
    grid: watchedRead(shown.grid, () => request('grid', 'beads')),
    overlay: watchedRead(shown.overlay, () => request('overlay')),
    canvas: watchedRead(shown.canvas, () => request('beads')),
    marks: watchedRead(() => shown.marks(shown.canvas()), request),
  }
  const layers = createLayers((hasNewTexts) =>
    request('beads', ...(hasNewTexts ? (['overlay'] as const) : [])),
  )

  function paint() {
    nextFrame = 0
    const { clientWidth: width, clientHeight: height } = frame
    if (width === 0 || height === 0) return
    // A copy, because the layers may request the next frame while they paint this one.
    const changed = stale
    stale = new Set()
    const canvas = watched.canvas.read()
    if (canvas.view.scale !== shownView.scale) waitForZoomEnd()
    const view = {
      ...canvas.placeOn({ width, height }),
      pixelRatio: window.devicePixelRatio,
      isZooming: zoomTimer !== undefined,
    }
    if (changed.has('grid')) layers.show(watched.grid.read())
    if (changed.has('beads')) layers.paint(beads, view)
    const hasMoved = canvas.places !== shownPlaces || !isSameView(canvas.view, shownView)
    const isOther = changed.has('grid') || changed.has('overlay')
    if (hasMoved || isOther) layers.paintOverlay(overlay, view, watched.overlay.read())
    shownPlaces = canvas.places
    shownView = canvas.view
    for (const [mark, bead] of watched.marks.read()) placeMark(mark, canvas, bead)
  }

  function waitForZoomEnd() {
    clearTimeout(zoomTimer)
    zoomTimer = setTimeout(() => {
      zoomTimer = undefined
      requestView()
    }, zoomEndDelayMs)
  }

  // Also reports the initial size, before the first paint.
  const size = new ResizeObserver(() => {
    requestView()
    // Paints immediately, or the old picture would be stretched for one frame.
    cancelAnimationFrame(nextFrame)
    paint()
  })
  size.observe(frame)
  // Phones may discard canvas contents while another application is shown.
  for (const canvas of [beads, overlay]) canvas.addEventListener('contextrestored', requestView)
  const stops = [
    ...Object.values(watched).map(({ stop }) => stop),
    () => size.disconnect(),
    () => cancelAnimationFrame(nextFrame),
    () => clearTimeout(zoomTimer),
    () => layers.close(),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function isSameView(one: PanZoom, other: PanZoom): boolean {
  return one.x === other.x && one.y === other.y && one.scale === other.scale
}

/** Positions a mark around a bead, with the bead's rotation. */
function placeMark(mark: HTMLElement, canvas: CanvasGeometry, bead: BeadPlace | null): void {
  mark.hidden = !bead
  if (!bead) return
  const { x, y } = canvas.gridToScreen(bead)
  const { width, height, turn } = canvas.shapeOf(bead)
  mark.style.width = `${width}px`
  mark.style.height = `${height}px`
  mark.style.transform = `translate(-50%, -50%) translate(${x}px, ${y}px) rotate(${turn}rad)`
}
