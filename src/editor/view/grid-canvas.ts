import type { CreateGridLayers } from '../painters/grid-painter-config'
import type { PatternPlaces } from '../painters/pattern-places'
import { glowingBead } from './bead-glow'
import type { CanvasGeometry, ShownBead } from './canvas-geometry'
import { cellCursor, cursorBead } from './cell-cursor'
import {
  openCanvas,
  shownGrid,
  shownGridStores,
  shownOverlay,
  shownOverlayStores,
  type Watched,
} from './open-canvas'
import { gridPanProvider, gridRotationProvider, zoomScaleProvider } from './view-transform'

/** What the grid is shown on, one above the other. */
export interface CanvasElements {
  readonly frame: HTMLElement
  readonly beads: HTMLCanvasElement
  readonly overlay: HTMLCanvasElement
  /** Lies around the bead that the arrow keys have reached. */
  readonly cursor: HTMLElement
  /** Lies around the bead that was touched. */
  readonly glow: HTMLElement
}

/** The zoom rests when it has not changed for so long. */
const restDelay = 150

/** Spreads until it can be seen around a finger. */
const halo = [
  { boxShadow: '0 0 6px 3px rgb(33 150 243 / 1)' },
  { boxShadow: '0 0 12px 28px rgb(33 150 243 / 0)' },
]

/** What can have changed since the last frame. */
type Part = 'grid' | 'beads' | 'overlay'

/** Shows the open grid and whatever happens to it, at most once a frame. The answer ends it. */
export function showOpenGrid(elements: CanvasElements, createLayers: CreateGridLayers): () => void {
  const { frame, beads, overlay, cursor, glow } = elements
  let stale = new Set<Part>(['grid', 'beads', 'overlay'])
  let nextFrame = 0
  let zoomTimer: ReturnType<typeof setTimeout> | undefined
  let shownPlaces: PatternPlaces | undefined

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
    const canvas = openCanvas()
    const view = {
      width,
      height,
      left: width / 2 + canvas.corner.x,
      top: height / 2 + canvas.corner.y,
      scale: zoomScaleProvider.getState(),
      pixelRatio: window.devicePixelRatio,
      isZooming: zoomTimer !== undefined,
    }
    if (changed.has('grid')) layers.show(shownGrid())
    if (changed.has('beads')) layers.paint(beads, view)
    const isOverlayStale = changed.has('overlay') || canvas.places !== shownPlaces
    if (isOverlayStale) layers.paintOverlay(overlay, view, shownOverlay())
    shownPlaces = canvas.places
    surround(cursor, canvas, cursorBead(canvas))
    const glowing = glowingBead.getState()
    surround(glow, canvas, glowing && canvas.beadOf(glowing, glowing))
  }

  function followZoom() {
    clearTimeout(zoomTimer)
    zoomTimer = setTimeout(() => {
      zoomTimer = undefined
      requestView()
    }, restDelay)
    requestView()
  }

  function letGlow() {
    request()
    const bead = glowingBead.getState()
    if (!bead) return
    glow.animate(halo, { duration: 500, easing: 'ease-out' }).onfinish = () => {
      if (glowingBead.getState() === bead) glowingBead.setState(null, true)
    }
  }

  const size = new ResizeObserver(() => {
    requestView()
    // At once, or the old picture would be seen stretched for the length of a frame.
    cancelAnimationFrame(nextFrame)
    paint()
  })
  size.observe(frame)
  const stops = [
    ...watch(shownGridStores, () => request('grid', 'beads')),
    ...watch(shownOverlayStores, () => request('overlay')),
    ...watch([gridPanProvider, gridRotationProvider], requestView),
    ...watch([zoomScaleProvider], followZoom),
    ...watch([cellCursor], request),
    ...watch([glowingBead], letGlow),
    () => size.disconnect(),
    () => cancelAnimationFrame(nextFrame),
    () => clearTimeout(zoomTimer),
    () => layers.close(),
  ]
  paint()
  return () => {
    for (const stop of stops) stop()
  }
}

function watch(stores: readonly Watched[], listener: () => void) {
  return stores.map((store) => store.subscribe(() => listener()))
}

/** Lays a mark around a bead, as the bead leans. */
function surround(mark: HTMLElement, canvas: CanvasGeometry, bead: ShownBead | null): void {
  mark.hidden = !bead
  if (!bead) return
  const { x, y } = canvas.gridToScreen(bead)
  const { width, height, turn } = canvas.shapeOf(bead)
  mark.style.width = `${width}px`
  mark.style.height = `${height}px`
  mark.style.transform = `translate(-50%, -50%) translate(${x}px, ${y}px) rotate(${turn}rad)`
}
