import type { Argb } from '../basics/argb'
import { beadTray } from '../bead-picker/bead-trays'
import { finishFromName } from '../colour/bead-colour'

interface BeadLook {
  readonly colorValue: Argb
  readonly name: string
}

/**
 * The background of everything that shows beads: swatches, tubes and labels. `width` is the width of about ten beads,
 * in pixels.
 */
export const beadHeapStyle = ({ colorValue, name }: BeadLook, width = 72) => ({
  ...beadTray(colorValue, finishFromName(name)),
  backgroundSize: width,
})
