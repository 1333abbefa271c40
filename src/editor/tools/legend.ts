/*
 * Lets a tap on a legend entry pick its colour without a mode to switch on; a touch on a cell is
 * refused, and tap looks the entry up again because accepts returns only a yes or no.
 */
import { legendPlaceAt } from '../painters/colour-legend'
import { pickLegendColour } from '../view/colour-pick'
import { openLegend } from '../view/open-canvas'
import type { Tool } from './tool'

/** Colours of the legend can be tapped at any time. */
export const legend: Tool = {
  isOn: () => true,
  turnOff: () => {},
  needs: [],
  accepts: ({ at, cell }) => cell === null && legendPlaceAt(openLegend(), at) !== undefined,
  tap: ({ at }) => {
    const place = legendPlaceAt(openLegend(), at)
    if (place) pickLegendColour(place.entry.colour)
  },
}
