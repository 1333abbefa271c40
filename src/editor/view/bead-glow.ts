import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { selectionTick } from '../../platform/device/haptics'
import { swatchMiddle } from '../painters/colour-legend'
import type { BeadPlace } from './canvas-geometry'
import type { Interaction } from './interaction'
import { openCanvas, openLegend } from './open-canvas'

/** The last touched bead. It glows for a moment, because the finger covers it. */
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

/**
 * Adds a vibration and a glow at the start of a stroke, so that the user notices that the finger now uses the tool and
 * does not move the view.
 */
export function withGlow(stroke: Interaction): Interaction {
  return {
    ...stroke,
    start: (at) => {
      selectionTick()
      glowAt(at)
      stroke.start(at)
    },
  }
}
