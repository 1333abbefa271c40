/*
 * Lists four Toho beads in the same shape as the other makers; colours and codes must stay unique
 * across all makers, or look-ups would hide a bead.
 */
import type { BeadColorData } from '../bead-colour'

const brand = 'Toho'

export const toho: readonly BeadColorData[] = [
  { colour: 0xff0a1929, code: 'T-01', name: 'Navy Blue', brand, finish: 'Opaque' },
  { colour: 0xffd4af37, code: 'T-557', name: 'Galvanized Starlight', brand, finish: 'Galvanized' },
  { colour: 0xffff6b9d, code: 'T-162', name: 'Transparent Rainbow Hot Pink', brand, finish: 'Rainbow' },
  {
    colour: 0xff2e8b57,
    code: 'T-940',
    name: 'Inside Color Rainbow Crystal/Sea Foam Lined',
    brand,
    finish: 'Lined',
  },
]
