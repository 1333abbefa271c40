import type { CreateGridLayers } from '../painters/grid-painter-config'
import { glowingBead } from './bead-glow'
import type { CanvasGeometry, ShownBead } from './canvas-geometry'
import { cellCursor, cursorBead } from './cell-cursor'
import { openCanvas, shownGrid, shownGridStores, shownOverlay, shownOverlayStores } from './open-canvas'
import { gridPanProvider, zoomScaleProvider } from './view-transform'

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

/** Shows the open grid and whatever happens to it, at most once a frame. The answer ends it. */
export function showOpenGrid(elements: CanvasElements, createLayers: CreateGridLayers): () => void {
  const { frame, beads, overlay } = elements
  let nextFrame = 0
  let isGridStale = true
  let areBeadsStale = true
  let zoomTimer: ReturnType<typeof setTimeout> | undefined

  const requestPaint = () => {
    nextFrame ||= requestAnimationFrame(paint)
  }
  const requestBeads = () => {
    areBeadsStale = true
    requestPaint()
  }
  const requestGrid = () => {
    isGridStale = true
    requestBeads()
  }
  const followZoom = () => {
    clearTimeout(zoomTimer)
    zoomTimer = setTimeout(() => {
      zoomTimer = undefined
      requestBeads()
    }, restDelay)
    requestBeads()
  }
  const letGlow = () => {
    requestPaint()
    const bead = glowingBead.getState()
    if (!bead) return
    const glowing = elements.glow.animate(halo, { duration: 500, easing: 'ease-out' })
    glowing.onfinish = () => {
      if (glowingBead.getState() === bead) glowingBead.setState(null, true)
    }
  }
  const layers = createLayers(requestBeads)

  function paint() {
    nextFrame = 0
    const { clientWidth: width, clientHeight: height } = frame
    if (width === 0 || height === 0) return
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
    if (isGridStale) layers.show(shownGrid())
    if (areBeadsStale) layers.paint(beads, view)
    isGridStale = areBeadsStale = false
    layers.paintOverlay(overlay, view, shownOverlay())
    surround(elements.cursor, canvas, cursorBead(canvas))
    const glowing = glowingBead.getState()
    surround(elements.glow, canvas, glowing && canvas.beadOf(glowing, glowing))
  }

  const size = new ResizeObserver(requestBeads)
  size.observe(frame)
  const stops = [
    ...watch(shownGridStores, requestGrid),
    ...watch([gridPanProvider], requestBeads),
    ...watch([zoomScaleProvider], followZoom),
    ...watch([...shownOverlayStores, cellCursor], requestPaint),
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

interface Watched {
  subscribe(listener: () => void): () => void
}

function watch(stores: readonly Watched[], listener: () => void) {
  return stores.map((store) => store.subscribe(listener))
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
