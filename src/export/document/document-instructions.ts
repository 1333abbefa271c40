/*
 * Turns a piece into the texts and bead positions that the document needs, generating the steps
 * once and deriving the long form, the compact form and the start marker from them. The steps may
 * be generated for a different piece than the one designed, in which case positions are translated
 * back to the design's grid, while the texts are used as they come.
 */
import type { Grid } from '../../basics/grid'
import {
  compactInstructionLines,
  leafStartOnDesignGrid,
  startBeadPosition,
  stepText,
} from '../../instructions/word-chart/instruction-text'
import type { ReadStep } from '../../instructions/word-chart/line-numbers'
import type { CustomInstructions } from '../../instructions/word-chart/step-model'
import { generateWordChartSteps, wovenPiece } from '../../instructions/word-chart/word-chart'
import type { PrintedPattern } from '../pages/pattern-page'
import type { PatternDocumentSources } from './pattern-document'

type WrittenInstructions = Pick<PatternDocumentSources, 'stepTexts' | 'compactLines' | 'startBead' | 'steps'>

/** The weaving instructions, as far as the document contains them. */
export function writeInstructions(
  { piece, letters, settings }: Pick<PrintedPattern, 'piece' | 'letters' | 'settings'>,
  recorded: CustomInstructions | null,
): WrittenInstructions {
  const { includeGridImage, includeWordChart, compactWordChart, showStartBeadMarker } = settings
  // The grid image counts too, because it uses the steps and the start bead even when no text is
  // printed. Only without all three can the generation be skipped.
  if (!includeWordChart && !compactWordChart && !includeGridImage) {
    return { stepTexts: [], compactLines: [], startBead: null, steps: [] }
  }
  // Overrides whatever the settings hold; the dialog offers no checkbox for this switch either.
  const options = { ...settings, brickStartFromBottom: false }
  const woven = wovenPiece(piece, recorded)
  const steps = generateWordChartSteps(woven, options, letters, recorded)
  // Null when the marker is not wanted or there is no grid image to carry it.
  const start = includeGridImage && showStartBeadMarker ? startBeadPosition(steps, settings) : null
  // Compared by identity: `wovenPiece` returning another object means that the positions refer to
  // that object's grid and not to the grid being printed.
  const isOpened = woven !== piece
  return {
    stepTexts: includeWordChart ? steps.map((step) => stepText(step, settings)) : [],
    compactLines: compactWordChart ? compactInstructionLines(steps, settings) : [],
    startBead: isOpened ? leafStartOnDesignGrid(start, piece.grid) : start,
    steps: isOpened ? steps.map((step) => stepOnDesignGrid(step, piece.grid)) : steps,
  }
}

/**
 * Positions without a counterpart on the design grid are left out, so a step can end up with fewer
 * positions than beads woven, or with none. It keeps its label and its place in the list in any
 * case.
 */
const stepOnDesignGrid = ({ label, positions }: ReadStep, grid: Grid): ReadStep => ({
  label,
  positions: positions.flatMap((position) => leafStartOnDesignGrid(position, grid) ?? []),
})
