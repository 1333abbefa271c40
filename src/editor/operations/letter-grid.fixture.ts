/*
 * Translates between grids and short strings, so that tests can state their input and expected
 * result as letters, and pairs a grid with the stitch it is sewn in.
 */
import { noBead } from '../../basics/argb'
import { type Grid, gridFrom } from '../../basics/grid'
import { defaultStaggerLayout, type StaggerLayout } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { StitchStyle } from '../../stitch/stitch-style'

const opaque = 0xff000000

/** A grid written as lines of letters: every letter is a colour, a dot is an empty cell. */
export function letterGrid(...lines: readonly string[]): Grid {
  return gridFrom(lines.map((line) => [...line].map((letter) => beadOf(letter))))
}

/**
 * The character code sits in the low bits: 'A' becomes 0xff000041, and `lettersOf` subtracts
 * `opaque` to get it back.
 */
export const beadOf = (letter: string) => (letter === '.' ? noBead : opaque + letter.charCodeAt(0))

export function lettersOf(grid: Grid): string[] {
  return grid.map((cells) =>
    Array.from(cells, (colour) => (colour === noBead ? '.' : String.fromCharCode(colour - opaque))).join(''),
  )
}

export function sewn(
  grid: Grid,
  style: StitchStyle,
  layout: StaggerLayout = defaultStaggerLayout(style),
): SewnGrid {
  // The width is taken from the first row, so the grid needs at least one.
  return { rows: grid.length, columns: grid[0].length, style, layout }
}
