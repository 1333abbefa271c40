import { createStore } from 'zustand/vanilla'
import type { Point } from '../../ui/pictures/rect'
import type { ShownBead } from './canvas-geometry'
import { openCanvas } from './open-canvas'

/** The bead that was touched last. It glows for a moment, since the finger hides what it has reached. */
export const glowingBead = createStore<ShownBead | null>(() => null)

export function glowAt(at: Point): void {
  const canvas = openCanvas()
  const point = canvas.screenToGrid(at)
  const cell = canvas.cellAt(point)
  glowingBead.setState(cell && canvas.beadOf(cell, point), true)
}
