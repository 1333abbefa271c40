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

/** Beads of one colour as they lie in a shop's tray. The pictures hold light and shadow: the colour shines through. */
export function beadTray(colour: Argb, finish: BeadFinish) {
  return {
    backgroundColor: cssColour(colour),
    backgroundImage: `url(${assetAddress(`assets/bead_trays/${trays[finish]}.webp`)})`,
    backgroundSize: '72px',
  }
}
