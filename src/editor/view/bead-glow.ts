import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { selectionTick } from '../../platform/device/haptics'
import { swatchMiddle } from '../painters/colour-legend'
import type { BeadPlace } from './canvas-geometry'
import type { Interaction } from './interaction'
import { openCanvas, openLegend } from './open-canvas'

/** The bead that was touched last. It glows for a moment, since the finger hides what it has reached. */
export const glowingBead = createStore<BeadPlace | null>(null)

export function glowAt(at: Point): void {
  const canvas = openCanvas()
  const point = canvas.screenToGrid(at)
  const cell = canvas.cellAt(point)
  glowingBead.setState(cell && canvas.beadOf(cell, point), true)
}

export function glowInLegend(colour: Argb): void {
  const place = openLegend().find(({ entry }) => entry.colour === colour)
  if (!place) return
  const canvas = openCanvas()
  glowingBead.setState(canvas.uprightAt(canvas.screenToShown(swatchMiddle(place))), true)
}

/** For a finger that moves the view otherwise: it feels and sees that it has the tool now. */
export function glowing(stroke: Interaction): Interaction {
  return {
    ...stroke,
    start: (at) => {
      selectionTick()
      glowAt(at)
      stroke.start(at)
    },
  }
}
