import type { Affine } from '../basics/affine'
import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { nearestFinder, type QuantizationAlgorithm, quantizeColors } from './colour-quantisers'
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
  readonly usedColors: readonly Argb[]
}

export function convertPhoto(photo: PhotoPixels, request: ConversionRequest): PatternSamplingResult {
  const { rows, columns, spots, toPhoto, targetColorCount, palette, algorithm } = request
  const seen = sampleBeads(photo, spots, toPhoto)
  const samples = seen.filter((colour) => colour !== 0)
  if (samples.length === 0) throw new Error('No colors sampled from image')

  const quantised = quantizeColors(samples, targetColorCount, algorithm)
  const nearestBead = nearestFinder(palette, algorithm)
  const beads = quantised.map((colour) => palette[nearestBead(colour)] ?? colour)
  const nearestColour = nearestFinder(quantised, algorithm)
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
