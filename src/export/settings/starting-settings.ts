/*
 * Builds the complete settings with which a document for a piece begins. A fixed set of defaults
 * covers the fields that are remembered between documents, and its keys also define the type of
 * what is saved. The rest is added for each document, partly fixed and partly derived from the
 * piece, its rotation and whether a 3D image exists. Remembered choices are laid over the result
 * elsewhere, so nothing here reads storage.
 */
import { noMetadata } from '../../editor/state/document-words'
import { pickupGroupingDefault, pickupGroupingOffered } from '../../instructions/word-chart/line-groups'
import type { TutorialStyle } from '../../instructions/word-chart/reading-options'
import { stepStyleOptions } from '../../instructions/word-chart/step-styles'
import { type Piece, pieceKind } from '../../stitch/piece'
import type { PatternDocumentSettings } from './document-settings'
import { pageFormats } from './page-format'

/** The initial values of the settings that are saved for the next document. */
export const initialSavedSettings = {
  includeGridImage: true,
  includeThumbnail: true,
  includeBeadList: true,
  includeMetadata: true,
  showBeadLetters: false,
  hideEmptyCells: false,
  hideDimensions: false,
  useBeadImages: false,
  showGridSidebar: false,
  showStartBeadMarker: true,
  gridPageCount: 1,
  useImageGrid: false,
  pageFormat: pageFormats.letter,
  colorPrint: true,
  includePageNumbers: true,
  shopName: null,
  creatorName: null,
  contactInfo: null,
  logoImage: null,
} satisfies Partial<PatternDocumentSettings>

/** Peyote starts with its own reading order, every other piece with the first one that it offers. */
function defaultDocumentTutorialStyle(piece: Pick<Piece, 'style' | 'layout'>): TutorialStyle {
  // Must hold at least one option, because the first one is read without a check.
  const options = stepStyleOptions(piece)
  const wanted = piece.style === 'peyote' ? 'evenOdd' : options[0].tutorialStyle
  // Looks the wanted style up among the offered ones, so a peyote piece without 'evenOdd' gets the
  // first option and not a style that it lacks.
  return (options.find(({ tutorialStyle }) => tutorialStyle === wanted) ?? options[0]).tutorialStyle
}

interface StartingPoint {
  readonly piece: Piece
  readonly designName: string
  readonly quarterTurns: number
  readonly has3dImage: boolean
}

/**
 * The settings before the user changes anything. All useful contents are included, because most people only want the
 * document.
 */
export function startingSettings({
  piece,
  designName,
  quarterTurns,
  has3dImage,
}: StartingPoint): PatternDocumentSettings {
  // The two lowest bits keep the rotation from 0 to 3: 5 quarter turns become 1, and -1 becomes 3.
  // Pickup grouping takes its default only where the piece offers it, and is off otherwise. The
  // map of bead corrections is created anew in each call, so documents do not share it.
  return {
    ...initialSavedSettings,
    designName,
    includeWordChart: true,
    compactWordChart: true,
    include3dPreview: has3dImage,
    starViews: ['front'],
    readableTiles: null,
    rotationQuarterTurns: quarterTurns & 3,
    notes: null,
    materialOverrides: new Map(),
    metadataOverrides: noMetadata,
    tutorialStyle: defaultDocumentTutorialStyle(piece),
    isTubular: false,
    stepSize: 0,
    classicReadingMode: true,
    startFromWidestRow: false,
    combineStartingRow: true,
    loomAlternateDirection: false,
    loomStartFromBottom: pieceKind(piece) === 'rope',
    loomStartAtLeftEdge: false,
    loomMirrixShedding: false,
    fringeBrickStartFromBottom: true,
    pickupGrouping: pickupGroupingOffered(piece) && pickupGroupingDefault(piece),
  }
}
