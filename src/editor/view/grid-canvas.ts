import type { CreateGridLayers } from '../painters/grid-painter-config'
import { glowingBead } from './bead-glow'
import { cursorBead } from './cell-cursor'
import { type GridElements, type GridOnScreen, showGrid } from './grid-on-screen'
import { openCanvas, shownGrid, shownOverlay } from './open-canvas'

export interface CanvasElements extends GridElements {
  /** The frame around the bead that was reached with the arrow keys. */
  readonly cursor: HTMLElement
  /** The glow around the touched bead. */
  readonly glow: HTMLElement
}

/** The glow grows until it is visible around a finger. */
const halo = [
  { boxShadow: '0 0 6px 3px rgb(33 150 243 / 1)' },
  { boxShadow: '0 0 12px 28px rgb(33 150 243 / 0)' },
]

/** Shows the open grid and keeps it up to date. Returns the function that stops it. */
export function showOpenGrid(elements: CanvasElements, createLayers: CreateGridLayers): () => void {
  const { cursor, glow } = elements
  const open: GridOnScreen = {
    grid: shownGrid,
    overlay: shownOverlay,
    canvas: openCanvas,
    marks: (canvas) => [
      [cursor, cursorBead(canvas)],
      [glow, glowingBead.getState()],
    ],
  }
  const stops = [
    showGrid(elements, open, createLayers),
    glowingBead.subscribe((bead) => {
      if (!bead) return
      glow.animate(halo, { duration: 500, easing: 'ease-out' }).onfinish = () => {
        if (glowingBead.getState() === bead) glowingBead.setState(null, true)
      }
    }),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
