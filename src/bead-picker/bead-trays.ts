import { type Argb, cssColour } from '../basics/argb'
import type { BeadFinish } from '../colour/bead-colour'
import { assetAddress } from '../platform/assets'

const trays: Readonly<Record<BeadFinish, string>> = {
  Opaque: 'opaque',
  Custom: 'opaque',
  Matte: 'matte',
  Ceylon: 'ceylon',
  Lined: 'lined',
  AB: 'ab',
  Rainbow: 'ab',
  Metallic: 'metallic',
  Galvanized: 'galvanized',
  Plated: 'galvanized',
}

/** The background of a tray filled with beads of one colour. The pictures only add light and shadow to the colour. */
export function beadTray(colour: Argb, finish: BeadFinish) {
  return {
    backgroundColor: cssColour(colour),
    backgroundImage: `url(${assetAddress(`assets/bead_trays/${trays[finish]}.webp`)})`,
    backgroundSize: '72px',
  }
}
