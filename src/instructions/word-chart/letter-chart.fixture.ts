/*
 * Builds small pieces from strings and turns them into chart steps, so that tests can name beads
 * by letter. `letterPiece` encodes each letter as a colour, and `letters` leads `chartOf` back
 * from the colour to the letter.
 */
import { gridFrom } from '../../basics/grid'
import { type Piece, pieceOf } from '../../stitch/piece'
import { defaultReadingOptions } from './reading-options'
import type { CustomInstructions, WordChartStep } from './step-model'
import { type ChartOptions, generateWordChartSteps } from './word-chart'

/**
 * Adding keeps the number positive, whereas a bitwise OR would give a negative one. A becomes
 * 0xff000041.
 */
const colourOf = (letter: string) => (letter === '.' ? 0 : 0xff000000 + letter.charCodeAt(0))
/**
 * Holds capitals only; other characters become beads without a letter here.
 */
const letters = new Map([...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'].map((letter) => [colourOf(letter), letter]))

/** A piece whose beads are named by letters; a dot is no bead. */
export const letterPiece = (rows: string, piece: Partial<Piece> = {}): Piece =>
  pieceOf(gridFrom(rows.split(' ').map((row) => [...row].map(colourOf))), piece)

export const chartOf = (
  piece: Piece,
  options: Partial<ChartOptions> = {},
  recorded: CustomInstructions | null = null,
): WordChartStep[] => {
  // `options` comes last, so a test can still switch off classic reading.
  const reading = { ...defaultReadingOptions, classicReadingMode: true, ...options }
  return generateWordChartSteps(piece, reading, letters, recorded)
}

const arrows = { left: '←', right: '→', up: '↑', down: '↓' }

/** "R1 → AB": the beads as they are listed. */
export const written = ({ label, direction, colorRuns }: WordChartStep): string =>
  `${label} ${arrows[direction]} ${colorRuns.map(({ letter, count }) => letter.repeat(count)).join('')}`
