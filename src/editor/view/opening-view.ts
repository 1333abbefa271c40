import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { watchReads } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { canvasGeometry } from './canvas-geometry'
import { openCanvas, openPattern } from './open-canvas'
import { gridRotationProvider, gridView, showGridView } from './view-transform'

/** Around the piece, for the numbers of its rows and columns and for its size. In drawing units. */
const surroundings = { width: 12, height: 20 }

/** Smaller beads are too small for a finger; from the larger ones on, it never misses. */
const touchable = { least: 6, well: 12 }
const smallest = 4

/** What the open design was last given. Whoever moves the view has a better one. */
let given: { readonly view: PanZoom; readonly isWhole: boolean } | null = null

/** What a design opens with: the whole piece. Of a large one, its beginning, with beads that can be touched. */
export function applyOpeningZoom(piece: Size, frame: Size, leastBead = touchable.least): void {
  const [width, height] = [piece.width + surroundings.width, piece.height + surroundings.height]
  const fits = [frame.width / width, frame.height / height]
  const [whole, filled] = [Math.min(...fits), Math.max(...fits)]
  // Nobody gains from a part that is hardly larger than the whole.
  const isWhole = whole >= leastBead || filled < touchable.least
  const scale = clamp(isWhole ? whole : Math.min(filled, touchable.well), smallest, 20)
  const x = Math.max(0, (scale * width - frame.width) / 2)
  const y = Math.max(0, (scale * height - frame.height) / 2)
  given = { view: { x, y, scale }, isWhole }
  showGridView(given.view)
}

/** For a change that makes another piece of the open one: it will be shown whole, wherever the view was moved. */
export function showWholePieceSoon(): void {
  given = { view: gridView(), isWhole: true }
}

/**
 * A piece that was shown whole stays whole when a panel takes some of its place, the phone is turned, or rows are
 * added: until the user has moved it. The answer ends it.
 */
export function keepPieceInView(frame: HTMLElement): () => void {
  let isWaiting = false
  const fit = () => {
    isWaiting = false
    const { clientWidth: width, clientHeight: height } = frame
    if (!given || !isUnmoved(given.view) || width * height === 0) return
    applyOpeningZoom(openCanvas().shownSize, { width, height }, given.isWhole ? smallest : undefined)
  }
  // Some changes take several steps: the piece is sound after the last one.
  const fitSoon = () => {
    if (isWaiting) return
    isWaiting = true
    queueMicrotask(fit)
  }
  const size = new ResizeObserver(fit)
  size.observe(frame)
  const stop = watchReads(() => canvasGeometry(openPattern(), gridRotationProvider.getState()), fitSoon)
  return () => {
    size.disconnect()
    stop()
  }
}

function isUnmoved({ x, y, scale }: PanZoom): boolean {
  const now = gridView()
  return now.x === x && now.y === y && now.scale === scale
}
