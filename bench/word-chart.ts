import { letterTable } from '../src/colour/bead-letters'
import { defaultReadingOptions } from '../src/instructions/word-chart/reading-options'
import { generateWordChartSteps } from '../src/instructions/word-chart/word-chart'
import { pieceOf } from '../src/stitch/piece'
import { beadGrid } from './bead-grid'

/** In milliseconds, for the word chart of 300 × 300 beads in peyote: in whole rows, and bead by bead. */
export function wordChartTimes(): readonly number[] {
  return [0, 1].map((stepSize) => {
    const times = Array.from({ length: 5 }, (_, seed) => {
      const piece = pieceOf(beadGrid(300, 300, seed), { style: 'peyote' })
      const start = performance.now()
      const options = { ...defaultReadingOptions, classicReadingMode: true, stepSize }
      generateWordChartSteps(piece, options, letterTable(piece.grid))
      return performance.now() - start
    })
    // Users experience the first run, before the code has been optimised.
    return Math.round(times[0])
  })
}
