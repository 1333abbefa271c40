/*
 * Lists four Preciosa beads as fully opaque ARGB colours, each with its finish written out rather
 * than worked out from the name.
 */
import type { BeadColorData } from '../bead-colour'

const brand = 'Preciosa'

export const preciosa: readonly BeadColorData[] = [
  { colour: 0xff8b0000, code: 'P-93170', name: 'Opaque Red', brand, finish: 'Opaque' },
  { colour: 0xffe6e6fa, code: 'P-38628', name: 'Crystal AB', brand, finish: 'AB' },
  { colour: 0xffcd7f32, code: 'P-18581', name: 'Metallic Bronze', brand, finish: 'Metallic' },
  { colour: 0xff00ced1, code: 'P-60020', name: 'Aqua Bohemica', brand, finish: 'Ceylon' },
]
