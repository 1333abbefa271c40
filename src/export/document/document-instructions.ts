import {
  compactInstructionLines,
  leafStartOnDesignGrid,
  startBeadPosition,
  stepText,
} from '../../instructions/word_chart/instruction-text'
import type { CustomInstructions } from '../../instructions/word_chart/step-model'
import { generateWordChartSteps, wovenPiece } from '../../instructions/word_chart/word-chart'
import { pieceKind } from '../../stitch/piece'
import type { PrintedPattern } from '../pages/pattern-page'
import type { PatternDocumentSources } from './pattern-document'

export type WrittenInstructions = Pick<PatternDocumentSources, 'stepTexts' | 'compactLines' | 'startBead'>

/** How the piece is woven, as far as the document tells it. */
export function writeInstructions(
  { piece, letters, settings }: Pick<PrintedPattern, 'piece' | 'letters' | 'settings'>,
  recorded: CustomInstructions | null,
): WrittenInstructions {
  const marksStart = settings.includeGridImage && settings.showStartBeadMarker
  if (!settings.includeWordChart && !settings.compactWordChart && !marksStart) {
    return { stepTexts: [], compactLines: [], startBead: null }
  }
  const options = { ...settings, brickStartFromBottom: false }
  const steps = generateWordChartSteps(wovenPiece(piece, recorded), options, letters, recorded)
  const start = marksStart ? startBeadPosition(steps, settings) : null
  return {
    stepTexts: settings.includeWordChart ? steps.map((step) => stepText(step, settings)) : [],
    compactLines: settings.compactWordChart ? compactInstructionLines(steps, settings) : [],
    startBead: pieceKind(piece) === 'foldedLeaf' ? leafStartOnDesignGrid(start, piece.grid) : start,
  }
}
