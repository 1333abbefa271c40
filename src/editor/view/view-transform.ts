import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import type { PanZoom, ZoomLimits } from '../../ui/pictures/pan-zoom'

/** Pixels per drawing unit. */
export const zoomScaleProvider = createStore<number>(1)
/** Clockwise quarter turns of the grid, 0 to 3. */
export const gridRotationProvider = createStore<number>(0)
/** The centre of the grid, relative to the centre of the view. */
const gridPanProvider = createStore<Point>({ x: 0, y: 0 })

export const gridZoomLimits: ZoomLimits = { least: 0.3, most: 50 }

/** The view of the open grid. Points are relative to the centre of the view. */
export function gridView(): PanZoom {
  return { ...gridPanProvider.getState(), scale: zoomScaleProvider.getState() }
}

/** Converts a page point to one relative to the centre of the view. */
export function pointInView(frame: Element, { x, y }: Point): Point {
  const { left, top, width, height } = frame.getBoundingClientRect()
  return { x: x - left - width / 2, y: y - top - height / 2 }
}

export function showGridView({ x, y, scale }: PanZoom): void {
  gridPanProvider.setState({ x, y }, true)
  zoomScaleProvider.setState(scale, true)
}

/** Rotates the grid clockwise by 90 degrees about the centre of the view. */
export function rotateGridView(): void {
  gridPanProvider.setState(rotatePan, true)
  gridRotationProvider.setState((turns) => (turns + 1) % 4) // must be last: listeners of the rotation set a new view
}

/** The pan after a quarter turn about the centre of the view. */
export const rotatePan = ({ x, y }: Point): Point => ({ x: 0 - y, y: x })
