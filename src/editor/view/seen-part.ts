import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'
import { isPhoneLying } from '../../ui/screen-shape'

/** The place of the open grid, in pixels. Some of it may lie below a panel. */
export const gridFrameProvider = createStore<Size>({ width: 0, height: 0 })

interface Cover {
  readonly left: number
  readonly right: number
  readonly bottom: number
}

const nothing: Cover = { left: 0, right: 0, bottom: 0 }

/** How far a panel reaches over the edges of the grid's place. */
export const coveredEdges = createStore<Cover>(nothing)

/** Follows a panel that lies over the lower end of the grid, on a lying phone over its side. The answer ends it. */
export function watchCoveredGrid(panel: HTMLElement): () => void {
  const size = new ResizeObserver(() => {
    const { offsetWidth: width, offsetHeight: height } = panel
    const end = getComputedStyle(panel).direction === 'rtl' ? 'left' : 'right'
    const cover = isPhoneLying.getState() ? { [end]: height && width } : { bottom: height }
    coveredEdges.setState({ ...nothing, ...cover }, true)
  })
  size.observe(panel)
  return () => {
    size.disconnect()
    coveredEdges.setState(nothing, true)
  }
}

/** Of a piece, in pixels, so that nobody loses it. */
const leastInView = 88

/** The view, moved as little as it takes to have some of the piece on the screen. */
export function keptInView(view: PanZoom, piece: Size, frame: Size, cover: Cover = nothing): PanZoom {
  const within = (middle: number, side: number, first: number, last: number) => {
    const drawn = side * view.scale
    const inView = Math.min(drawn, leastInView)
    return clamp(middle, first + inView - drawn / 2, last - inView + drawn / 2)
  }
  const { width, height } = frame
  return {
    x: within(view.x, piece.width, cover.left - width / 2, width / 2 - cover.right),
    y: within(view.y, piece.height, -height / 2, height / 2 - cover.bottom),
    scale: view.scale,
  }
}
