import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { isPhoneInLandscape } from '../../ui/screen-shape'

/** The size of the grid's area in pixels. A panel may cover part of it. */
export const gridFrameProvider = createStore<Size>({ width: 0, height: 0 })

interface Cover {
  readonly left: number
  readonly right: number
  readonly bottom: number
}

const notCovered: Cover = { left: 0, right: 0, bottom: 0 }

/** How far panels extend over each edge of the grid's area. */
export const coveredEdges = createStore<Cover>(notCovered)

/**
 * Tracks a panel that covers the lower edge of the grid, or a side on a phone in landscape. Returns the function that
 * stops it.
 */
export function watchCoveredGrid(panel: HTMLElement): () => void {
  const size = new ResizeObserver(() => {
    const { offsetWidth: width, offsetHeight: height } = panel
    const end = getComputedStyle(panel).direction === 'rtl' ? 'left' : 'right'
    const cover = isPhoneInLandscape.getState() ? { [end]: height && width } : { bottom: height }
    coveredEdges.setState({ ...notCovered, ...cover }, true)
  })
  size.observe(panel)
  return () => {
    size.disconnect()
    coveredEdges.setState(notCovered, true)
  }
}

/** The part of a piece that always stays visible, in pixels. */
const minVisible = 88

/** Moves the view just enough to keep some of the piece visible. */
export function keptInView(view: PanZoom, piece: Size, frame: Size, cover: Cover = notCovered): PanZoom {
  const within = (middle: number, side: number, first: number, last: number) => {
    const drawn = side * view.scale
    const inView = Math.min(drawn, minVisible)
    return clamp(middle, first + inView - drawn / 2, last - inView + drawn / 2)
  }
  const { width, height } = frame
  return {
    x: within(view.x, piece.width, cover.left - width / 2, width / 2 - cover.right),
    y: within(view.y, piece.height, -height / 2, height / 2 - cover.bottom),
    scale: view.scale,
  }
}
