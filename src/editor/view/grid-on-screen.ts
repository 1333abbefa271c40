import type { CreateGridLayers, GridOverlay, GridPainterConfig } from '../painters/grid-painter-config'
import type { PatternPlaces } from '../painters/pattern-places'
import type { BeadPlace, CanvasGeometry } from './canvas-geometry'
import type { Watched } from './open-canvas'

/** A grid and how it is seen, asked anew for each frame, and what tells of its changes. */
export interface GridOnScreen {
  readonly grid: () => GridPainterConfig
  readonly gridStores: readonly Watched[]
  readonly overlay: () => GridOverlay
  readonly overlayStores: readonly Watched[]
  readonly canvas: () => CanvasGeometry
  readonly viewStores: readonly Watched[]
  /** Lays what is no part of the picture around its beads. */
  readonly placeMarks: (canvas: CanvasGeometry) => void
  readonly markStores: readonly Watched[]
}

/** What a grid is shown on, one above the other. */
export interface GridElements {
  readonly frame: HTMLElement
  readonly beads: HTMLCanvasElement
  readonly overlay: HTMLCanvasElement
}

/** The zoom rests when it has not changed for so long. */
const restDelay = 150

/** What can have changed since the last frame. */
type Part = 'grid' | 'beads' | 'overlay'

/** Shows a grid and whatever happens to it, at most once a frame. The answer ends it. */
export function showGrid(
  { frame, beads, overlay }: GridElements,
  shown: GridOnScreen,
  createLayers: CreateGridLayers,
): () => void {
  let stale = new Set<Part>(['grid', 'beads', 'overlay'])
  let nextFrame = 0
  let zoomTimer: ReturnType<typeof setTimeout> | undefined
  let shownPlaces: PatternPlaces | undefined
  let shownScale = shown.canvas().view.scale

  const request = (...parts: Part[]) => {
    for (const part of parts) stale.add(part)
    nextFrame ||= requestAnimationFrame(paint)
  }
  const requestView = () => request('beads', 'overlay')
  const layers = createLayers(() => request('beads'))

  function paint() {
    nextFrame = 0
    const { clientWidth: width, clientHeight: height } = frame
    if (width === 0 || height === 0) return
    // The layers may ask for the next frame while they paint this one.
    const changed = stale
    stale = new Set()
    const canvas = shown.canvas()
    const { scale } = canvas.view
    if (scale !== shownScale) waitForRest()
    shownScale = scale
    const view = {
      width,
      height,
      left: width / 2 + canvas.corner.x,
      top: height / 2 + canvas.corner.y,
      scale,
      pixelRatio: window.devicePixelRatio,
      isZooming: zoomTimer !== undefined,
    }
    if (changed.has('grid')) layers.show(shown.grid())
    if (changed.has('beads')) layers.paint(beads, view)
    const isOverlayStale = changed.has('overlay') || canvas.places !== shownPlaces
    if (isOverlayStale) layers.paintOverlay(overlay, view, shown.overlay())
    shownPlaces = canvas.places
    shown.placeMarks(canvas)
  }

  function waitForRest() {
    clearTimeout(zoomTimer)
    zoomTimer = setTimeout(() => {
      zoomTimer = undefined
      requestView()
    }, restDelay)
  }

  // Tells the first size as well, before anything is seen.
  const size = new ResizeObserver(() => {
    requestView()
    // At once, or the old picture would be seen stretched for the length of a frame.
    cancelAnimationFrame(nextFrame)
    paint()
  })
  size.observe(frame)
  // Phones may forget pictures while they show something else.
  for (const canvas of [beads, overlay]) canvas.addEventListener('contextrestored', requestView)
  const stops = [
    ...watch(shown.gridStores, () => request('grid', 'beads')),
    ...watch(shown.overlayStores, () => request('overlay')),
    ...watch(shown.viewStores, requestView),
    ...watch(shown.markStores, request),
    () => size.disconnect(),
    () => cancelAnimationFrame(nextFrame),
    () => clearTimeout(zoomTimer),
    () => layers.close(),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function watch(stores: readonly Watched[], listener: () => void) {
  return stores.map((store) => store.subscribe(() => listener()))
}

/** Lays a mark around a bead, as the bead leans. */
export function surround(mark: HTMLElement, canvas: CanvasGeometry, bead: BeadPlace | null): void {
  mark.hidden = !bead
  if (!bead) return
  const { x, y } = canvas.gridToScreen(bead)
  const { width, height, turn } = canvas.shapeOf(bead)
  mark.style.width = `${width}px`
  mark.style.height = `${height}px`
  mark.style.transform = `translate(-50%, -50%) translate(${x}px, ${y}px) rotate(${turn}rad)`
}
