import type { Grid } from '../src/basics/grid'

const colours = [0xff1d3557, 0xff457b9d, 0xffa8dadc, 0xfff1faee, 0xffe63946, 0xffffb703, 0xff2a9d8f]

/** Returns a different design for each seed, with noise like that of a photograph. */
export function beadGrid(rows: number, columns: number, seed: number): Grid {
  let grain = seed + 1
  return Array.from({ length: rows }, (_, row) =>
    Uint32Array.from({ length: columns }, (_, column) => {
      grain = (grain * 48_271) % 0x7fffffff
      const wave = Math.sin((row + seed) / 6) + Math.cos((column - seed) / 9)
      return colours[Math.floor((wave + 2) * 1.5 + grain / 0x7fffffff) % colours.length]
    }),
  )
}
