import type { Affine } from '../basics/affine'
import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { colourMixer, nearestFinder, type QuantizationAlgorithm } from './colour-quantisers'
import { type BeadSpots, type PhotoPixels, sampleBeads } from './photo-sampling'

/** The settings for converting a photograph to beads. */
export interface ConversionRequest {
  readonly rows: number
  readonly columns: number
  readonly spots: BeadSpots
  /** Converts a point in the drawing of the grid to a point in the photograph, with coordinates from 0 to 1. */
  readonly toPhoto: Affine
  readonly targetColorCount: number
  /** The bead colours to choose from. If empty, the colours of the photograph are used. */
  readonly palette: Uint32Array
  readonly algorithm: QuantizationAlgorithm
}

export interface PatternSamplingResult {
  /** 0 in cells for which the photograph has no colour. */
  readonly grid: Grid
  /** Empty when the photograph has no colour for any cell. */
  readonly usedColors: readonly Argb[]
}

export function convertPhoto(photo: PhotoPixels, request: ConversionRequest): PatternSamplingResult {
  const { rows, columns, spots, toPhoto, algorithm } = request
  const sampled = sampleBeads(photo, spots, toPhoto)
  const { mixed, beads } = chooseBeads(
    sampled.filter((colour) => colour !== 0),
    request,
  )
  const nearestColour = nearestFinder(mixed, algorithm)
  const cells = new Uint32Array(rows * columns)
  spots.cells.forEach((cell, index) => {
    // A star may show a cell several times. The first one counts.
    if (sampled[index] !== 0 && cells[cell] === 0) cells[cell] = beads[nearestColour(sampled[index])]
  })
  return {
    grid: Array.from({ length: rows }, (_, row) => cells.slice(row * columns, (row + 1) * columns)),
    usedColors: [...new Set(beads)],
  }
}

/** The upper limit for mixed colours. Finer shades make no difference in beads. */
const maxMixedColours = 256

/**
 * Returns colours that represent all samples, and the bead for each of them. When several colours have the same nearest
 * bead, more colours are mixed until there are enough different beads.
 */
function chooseBeads(
  samples: Uint32Array,
  { targetColorCount, palette, algorithm }: ConversionRequest,
): { readonly mixed: Uint32Array; readonly beads: Uint32Array } {
  const mix = colourMixer(samples, algorithm)
  const nearestBead = nearestFinder(palette, algorithm)
  for (let count = targetColorCount; ; ) {
    const mixed = mix(count)
    const found = new Set(mixed.map((colour) => palette[nearestBead(colour)] ?? colour))
    const missing = targetColorCount - found.size
    if (missing <= 0 || mixed.length < count || count >= maxMixedColours) {
      const chosen = Uint32Array.from(found).subarray(0, targetColorCount)
      const nearestChosen = nearestFinder(chosen, algorithm)
      return { mixed, beads: mixed.map((colour) => chosen[nearestChosen(colour)]) }
    }
    count = Math.min(count + Math.max(missing, count >> 2), maxMixedColours)
  }
}
