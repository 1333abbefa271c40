import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import type { PanZoom } from '../../ui/pictures/pan-zoom'

/** How many pixels a drawing unit takes. */
export const zoomScaleProvider = createStore<number>(1)
/** Quarter turns of the grid, clockwise: 0 to 3. */
export const gridRotationProvider = createStore<number>(0)
/** Where the middle of the grid lies, counted from the middle of the view. */
const gridPanProvider = createStore<Point>({ x: 0, y: 0 })

export const gridZoomLimits = { least: 0.3, most: 50 }

/** The view of the grid. All its points are counted from the middle of the view. */
export function gridView(): PanZoom {
  return { ...gridPanProvider.getState(), scale: zoomScaleProvider.getState() }
}

/** A point of the page, counted from the middle of the view. */
export function pointInView(frame: Element, { x, y }: Point): Point {
  const { left, top, width, height } = frame.getBoundingClientRect()
  return { x: x - left - width / 2, y: y - top - height / 2 }
}

export function showGridView({ x, y, scale }: PanZoom): void {
  gridPanProvider.setState({ x, y }, true)
  zoomScaleProvider.setState(scale, true)
}

/** Turns the grid by a quarter, clockwise, about the middle of the view. */
export function turnGridView(): void {
  gridPanProvider.setState(turnedPan, true)
  gridRotationProvider.setState((turns) => (turns + 1) % 4) // last: who follows the turn sets the view anew
}

/** Where the middle of the grid lies after a quarter turn about the middle of the view. */
export const turnedPan = ({ x, y }: Point): Point => ({ x: 0 - y, y: x })
