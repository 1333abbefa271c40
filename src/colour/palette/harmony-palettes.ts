import { type Argb, relativeLuminance } from '../../basics/argb'
import type { BeadColorData } from '../bead-colour'
import { colourFromHsl, type Hsl, hslOf } from '../colour-spaces'
import { closestBeadColor } from '../nearest-bead'
import { resolveColorCollisions } from './distinct-beads'

type Random = () => number

/** Chooses a random palette; the returned function gives the colour at an index for a wanted lightness. */
type PaletteMaker = (random: Random) => (index: number, lightness: number) => Hsl

const byHue =
  (degreesAt: (index: number) => number): PaletteMaker =>
  (random) => {
    const first = random() * 360
    return (index, lightness) => ({
      hue: first + degreesAt(index),
      saturation: 0.6 + random() * 0.4,
      lightness,
    })
  }

const oneHue: PaletteMaker = (random) => {
  const hue = random() * 360
  return (_, lightness) => ({ hue: hue + random() * 20 - 10, saturation: 0.3 + random() * 0.7, lightness })
}

const byPreset =
  (...preset: readonly Argb[]): PaletteMaker =>
  (random) => {
    const colours = shuffled(preset, random).map(hslOf)
    return (index, lightness) => {
      const colour = colours[index % colours.length]
      return { ...colour, lightness: (colour.lightness + lightness) / 2 }
    }
  }

function shuffled<T>(values: readonly T[], random: Random): readonly T[] {
  const remaining = [...values]
  return values.map(() => remaining.splice(Math.floor(random() * remaining.length), 1)[0])
}

/** Methods of finding colours that go together, in the order of their buttons. */
export const harmonyStrategies = {
  analogous: { label: 'Analogous', maker: byHue((index) => 30 * index) },
  complementary: { label: 'Complementary', maker: byHue((index) => 180 * (index % 2)) },
  triadic: { label: 'Triadic', maker: byHue((index) => 120 * (index % 3)) },
  monochromatic: { label: 'Monochromatic', maker: oneHue },
  splitComplementary: { label: 'Split Complementary', maker: byHue((index) => [0, 150, 210][index % 3]) },
  earthTones: {
    label: 'Earth Tones',
    maker: byPreset(0xff8d6e63, 0xff5d4037, 0xffd7ccc8, 0xff3e2723, 0xffbcaaa4, 0xffa1887f),
  },
  neonVibes: {
    label: 'Neon Vibes',
    maker: byPreset(0xff18ffff, 0xffe040fb, 0xffeeff41, 0xffff4081, 0xffffd740, 0xffff6e40),
  },
  pastelDream: {
    label: 'Pastel Dream',
    maker: byPreset(0xffffcdd2, 0xffe1bee7, 0xffc5cae9, 0xffb2dfdb, 0xfffff9c4, 0xffffe0b2),
  },
  oceanBreeze: {
    label: 'Ocean Breeze',
    maker: byPreset(0xff006064, 0xff0097a7, 0xff4dd0e1, 0xffe0f7fa, 0xff004d40, 0xff00acc1),
  },
} satisfies Record<string, { label: string; maker: PaletteMaker }>

export type HarmonyStrategy = keyof typeof harmonyStrategies

/** Five palettes with this number of beads, each roughly from dark to light. */
export function harmonyPalettes(
  strategy: HarmonyStrategy,
  size: number,
  candidates: readonly BeadColorData[],
  random: Random = Math.random,
): readonly (readonly Argb[])[] {
  return Array.from({ length: 5 }, () => {
    const colourAt = harmonyStrategies[strategy].maker(random)
    return Array.from({ length: size }, (_, index) => {
      const { hue, saturation, lightness } = colourAt(
        index,
        size < 2 ? 0.5 : 0.15 + (0.75 * index) / (size - 1),
      )
      return closestBeadColor(colourFromHsl(hue, saturation, lightness), candidates).colour
    })
  })
}

/**
 * Maps each colour of a design to its new bead: the darkest gets the first of the palette. Empty when the palette does
 * not have one bead for each colour.
 */
export function harmonisedBeads(
  colours: Iterable<Argb>,
  palette: readonly Argb[],
  candidates: readonly BeadColorData[],
): ReadonlyMap<Argb, Argb> {
  const fromDark = [...colours].sort((one, other) => relativeLuminance(one) - relativeLuminance(other))
  if (fromDark.length !== palette.length) return new Map()
  return resolveColorCollisions(
    new Map(fromDark.map((colour, index) => [colour, palette[index]])),
    candidates,
  )
}
