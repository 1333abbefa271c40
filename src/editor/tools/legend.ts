import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { legendColorAt } from '../painters/colour-legend'
import { pickLegendColour } from '../view/colour-pick'
import { openCanvas, shownGrid } from '../view/open-canvas'
import type { Tool } from './tool'

/** The colours beside the grid can be touched at any time. */
export const legend: Tool = {
  isOn: () => true,
  putAway: () => {},
  needs: [],
  takes: ({ at }) => legendColourUnder(at) !== null,
  tap: ({ at }) => pickLegendColour(legendColourUnder(at)!),
}

function legendColourUnder(at: Point): Argb | null {
  const canvas = openCanvas()
  const shown = canvas.screenToShown(at)
  return shown.x > canvas.shownSize.width ? legendColorAt(shownGrid(), shown) : null
}
