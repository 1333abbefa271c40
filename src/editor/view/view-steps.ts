import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { type PanZoom, zoomAbout } from '../../ui/pictures/pan-zoom'
import { openCanvas } from './open-canvas'
import { coveredEdges, gridFrameProvider, keptInView } from './uncovered-part'
import { gridView, gridZoomLimits, showGridView } from './view-transform'

/** Sets the view of the open grid, but keeps a part of it visible. */
export function moveGridView(view: PanZoom): void {
  const frame = gridFrameProvider.getState()
  const isShown = frame.width > 0
  showGridView(isShown ? keptInView(view, openCanvas().shownSize, frame, coveredEdges.getState()) : view)
}

/** Zooms around the centre of the view. */
export function zoomByStep(direction: 'in' | 'out'): void {
  const factor = direction === 'in' ? 1.05 : 1 / 1.05
  moveGridView(zoomAbout(gridView(), { x: 0, y: 0 }, factor, gridZoomLimits))
}

/** The margin around a point that is brought into view, in pixels. */
const margin = 40

/** Moves the view just enough to make a screen point visible. */
export function bringIntoView(at: Point): void {
  const { width, height } = gridFrameProvider.getState()
  const { left, right, bottom } = coveredEdges.getState()
  const view = gridView()
  const overshoot = (place: number, first: number, last: number) =>
    place - clamp(place, Math.min(first + margin, 0), Math.max(last - margin, 0))
  showGridView({
    ...view,
    x: view.x - overshoot(at.x, left - width / 2, width / 2 - right),
    y: view.y - overshoot(at.y, -height / 2, height / 2 - bottom),
  })
}
