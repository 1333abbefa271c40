import { type Argb, isEmptyBeadColor, noBead } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import {
  addColorToPalette,
  paletteProvider,
  setCurrentColour,
  setPaletteColours,
} from '../../colour/palette/palette-state'
import { openGrid } from '../state/grid-store'
import { pickPaletteColour } from '../state/palette-edit-store'
import { recordSampledColour, setEyeDropperMode } from '../state/tool-modes'
import { glowAt, glowInLegend } from './bead-glow'
import { cellUnder } from './open-canvas'

/** Selects the bead colour at this point for painting, or the eraser for an empty cell. */
export function pickColourAt(at: Point): void {
  const cell = cellUnder(at)
  if (!cell) return
  const colour = openGrid()[cell.row]?.[cell.column] ?? noBead
  const picked = isEmptyBeadColor(colour) ? noBead : addColorToPalette(colour)
  setCurrentColour(picked)
  recordSampledColour(picked)
  glowAt(at)
}

/** Handles a tap on a colour of the legend: a pending swap or merge uses it, else it is selected for painting. */
export function pickLegendColour(colour: Argb): void {
  if (pickPaletteColour(colour)) return
  const { colours } = paletteProvider.getState()
  if (!colours.includes(colour)) setPaletteColours([...colours, colour])
  setCurrentColour(colour)
  setEyeDropperMode(false)
  glowInLegend(colour)
}
