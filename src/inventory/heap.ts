import type { Argb } from '../basics/argb'
import { beadTray } from '../bead-picker/bead-trays'
import { finishFromName } from '../colour/bead-colour'

interface Look {
  readonly colorValue: Argb
  readonly name: string
}

/** Beads as they look everywhere: as a swatch, in a tube, behind a label. The width is that of about ten beads. */
export const heapOf = ({ colorValue, name }: Look, width = 72) => ({
  ...beadTray(colorValue, finishFromName(name)),
  backgroundSize: width,
})
