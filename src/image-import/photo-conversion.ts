import type { Affine } from '../basics/affine'
import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { colourMixer, nearestFinder, type QuantizationAlgorithm } from './colour-quantisers'
import { type BeadSpots, type PhotoPixels, sampleBeads } from './photo-sampling'

/** How a photograph becomes beads. */
export interface ConversionRequest {
  readonly rows: number
  readonly columns: number
  readonly spots: BeadSpots
  /** From the drawing of the grid to the photograph, whose sides count 1. */
  readonly toPhoto: Affine
  readonly targetColorCount: number
  /** The beads that may be used. */
  readonly palette: Uint32Array
  readonly algorithm: QuantizationAlgorithm
}

export interface PatternSamplingResult {
  /** 0 where the photograph has no colour for a cell. */
  readonly grid: Grid
  /** None when the photograph has no colour for any. */
  readonly usedColors: readonly Argb[]
}

export function convertPhoto(photo: PhotoPixels, request: ConversionRequest): PatternSamplingResult {
  const { rows, columns, spots, toPhoto, algorithm } = request
  const seen = sampleBeads(photo, spots, toPhoto)
  const { mixed, beads } = chooseBeads(
    seen.filter((colour) => colour !== 0),
    request,
  )
  const nearestColour = nearestFinder(mixed, algorithm)
  const cells = new Uint32Array(rows * columns)
  spots.cells.forEach((cell, index) => {
    // Of a cell that a star shows several times, the first counts.
    if (seen[index] !== 0 && cells[cell] === 0) cells[cell] = beads[nearestColour(seen[index])]
  })
  return {
    grid: Array.from({ length: rows }, (_, row) => cells.slice(row * columns, (row + 1) * columns)),
    usedColors: [...new Set(beads)],
  }
}

/** Finer shades than these are not told apart in beads. */
const mostMixedColours = 256

/**
 * Mixed colours that stand for all samples, and the bead for each. Several may come down to the same bead: then more
 * are mixed, until there are as many beads as were asked for.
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
    if (missing <= 0 || mixed.length < count || count >= mostMixedColours) {
      const chosen = Uint32Array.from(found).subarray(0, targetColorCount)
      const nearestChosen = nearestFinder(chosen, algorithm)
      return { mixed, beads: mixed.map((colour) => chosen[nearestChosen(colour)]) }
    }
    count = Math.min(count + Math.max(missing, count >> 2), mostMixedColours)
  }
}
