import { createStore } from 'zustand/vanilla'
import { clamp } from '../../model/rounding'
import { type PanZoom, zoomAbout } from '../../ui/pictures/pan-zoom'
import type { Point, Size } from '../../ui/pictures/rect'

/** How many pixels a drawing unit takes. */
export const zoomScaleProvider = createStore<number>(() => 1)
/** Quarter turns of the grid, clockwise: 0 to 3. */
export const gridRotationProvider = createStore<number>(() => 0)
/** Where the middle of the grid lies, counted from the middle of the view. */
export const gridPanProvider = createStore<Point>(() => ({ x: 0, y: 0 }))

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

/** Around the piece, for the numbers of its rows and columns and for its size. In drawing units. */
const surroundings = { width: 12, height: 20 }

/** Smaller beads are too small for a finger; from the larger ones on, it never misses. */
const touchable = { least: 6, well: 12 }

/** What a design opens with: the whole piece. Of a large one, its beginning, with beads that can be touched. */
export function applyOpeningZoom(piece: Size, view: Size): void {
  const [width, height] = [piece.width + surroundings.width, piece.height + surroundings.height]
  const fits = [view.width / width, view.height / height]
  const [whole, filled] = [Math.min(...fits), Math.max(...fits)]
  const scale = clamp(whole < touchable.least ? Math.min(filled, touchable.well) : whole, 4, 20)
  const x = Math.max(0, (scale * width - view.width) / 2)
  const y = Math.max(0, (scale * height - view.height) / 2)
  showGridView({ x, y, scale })
}

/** What lies in the middle of the view stays there. */
export function zoomByStep(direction: 'in' | 'out'): void {
  const factor = direction === 'in' ? 1.05 : 1 / 1.05
  showGridView(zoomAbout(gridView(), { x: 0, y: 0 }, factor, gridZoomLimits))
}

/** Turns the grid by a quarter, clockwise, about the middle of the view. */
export function turnGridView(): void {
  gridRotationProvider.setState((turns) => (turns + 1) % 4)
  gridPanProvider.setState(({ x, y }) => ({ x: 0 - y, y: x }), true)
}
