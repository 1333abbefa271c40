import { type Argb, argbOf, blueOf, greenOf, redOf } from '../basics/argb'
import { exactBeadColor } from '../colour/colour-database'

export const beadBrands = ['Miyuki', 'Toho', 'Preciosa', 'Czech', 'Chinese', 'Matsuno'] as const

/** The prefixes of each maker's bead codes. */
const brandCodePrefixes: Readonly<Record<string, readonly string[]>> = {
  Miyuki: ['DB', 'DBS', 'DBL', 'DBM', 'MR', 'HTL', 'TL', 'QTL'],
  Toho: ['TR', 'TT', 'TAR', 'TX', 'TB', 'TCR'],
  Preciosa: ['PR', 'SB', 'CHS', 'TW', 'PIP'],
}

export const codePrefixes = (brand: string): readonly string[] => brandCodePrefixes[brand.trim()] ?? []

export const beadFinishes = [
  'Opaque',
  'Transparent',
  'Matte',
  'Metallic',
  'Luster',
  'AB',
  'Ceylon',
  'Galvanized',
  'Lined',
  'Dyed',
  'Silk',
  'Satin',
  'Frosted',
] as const

export const beadSizes = [
  'Delica 11/0',
  'Round 11/0',
  'Round 15/0',
  'Round 8/0',
  'Round 6/0',
  'Tila',
  'Half Tila',
  'Bugle 3mm',
] as const

/** Replaces the prefix of a bead code. */
export function applyCodePrefix(code: string, prefix: string, brand: string): string {
  const old = codePrefixes(brand).find((known) => code.startsWith(known)) ?? ''
  return prefix + code.slice(old.length)
}

/** Replaces the finish at the beginning of a bead's name, or adds one. */
export function applyFinishToName(name: string, finish: string): string {
  const trimmed = name.trim()
  const old = beadFinishes.find((known) => trimmed.toLowerCase().startsWith(known.toLowerCase())) ?? ''
  return `${finish} ${trimmed.slice(old.length).trim()}`.trim()
}

const isColorTaken = (colour: Argb) => exactBeadColor(colour) !== undefined

/**
 * Beads are identified by their colour. If another bead has this one, returns a free colour that looks almost the same.
 */
export function shiftColorOffCatalog(picked: Argb): Argb {
  if (!isColorTaken(picked)) return picked
  const channels = [redOf(picked), greenOf(picked), blueOf(picked)]
  const shifts = [
    [0, 1],
    [0, -1],
    [1, -1],
    [2, -1],
  ]
  const candidates = shifts.flatMap(([channel, direction]) =>
    Array.from({ length: 10 }, (_, step) =>
      channels.with(channel, channels[channel] + direction * (step + 1)),
    ),
  )
  return (
    candidates
      .filter((candidate) => candidate.every((value) => value >= 0 && value <= 255))
      .map(([red, green, blue]) => argbOf(255, red, green, blue))
      .find((colour) => !isColorTaken(colour)) ?? picked
  )
}
