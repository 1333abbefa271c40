import type { Argb } from '../../basics/argb'
import type { DocumentMetadata } from '../../editor/state/document-words'
import type { ReadingOptions } from '../../instructions/word-chart/reading-options'
import type { StepDisplay } from '../../instructions/word-chart/step-display'
import type { PageFormat } from './page-format'

/** The views of a star that can be printed, each on its own page. `allWarpedSquares` stands for a page per square. */
export const starViews = [
  'front',
  'back',
  'allWarpedSquares',
  'warpedSquare1',
  'warpedSquare2',
  'warpedSquare3',
  'warpedSquare4',
  'warpedSquare5',
  'warpedSquare6',
] as const
export type StarView = (typeof starViews)[number]

/** Replaces the code or the name of a bead in the document. Null keeps the original. */
export interface MaterialOverride {
  readonly code: string | null
  readonly name: string | null
}

/** The number of sheets that the grid is split over. */
export interface SheetTiles {
  readonly across: number
  readonly down: number
}

type DocumentReading = Omit<ReadingOptions, 'brickStartFromBottom'> & StepDisplay

/** The contents and the look of a pattern document. */
export interface PatternDocumentSettings extends DocumentReading {
  readonly includeGridImage: boolean
  readonly includeWordChart: boolean
  readonly includeThumbnail: boolean
  readonly include3dPreview: boolean
  readonly includeBeadList: boolean
  readonly includeMetadata: boolean
  readonly showBeadLetters: boolean
  readonly hideEmptyCells: boolean
  readonly hideDimensions: boolean
  readonly useBeadImages: boolean
  readonly showGridSidebar: boolean
  readonly showStartBeadMarker: boolean
  /** In the order in which they were chosen. */
  readonly starViews: readonly StarView[]
  /** From 1 to 4. The grid is split along its longer side. */
  readonly gridPageCount: number
  /** Splits the grid in both directions instead, so that its letters are readable. */
  readonly readableTiles: SheetTiles | null
  /** Clockwise. */
  readonly rotationQuarterTurns: number
  /** Prints the grid as an image instead of vector graphics. */
  readonly useImageGrid: boolean
  readonly notes: string | null
  readonly materialOverrides: ReadonlyMap<Argb, MaterialOverride>
  readonly metadataOverrides: DocumentMetadata
  readonly creatorName: string | null
  readonly shopName: string | null
  readonly contactInfo: string | null
  readonly logoImage: Uint8Array<ArrayBuffer> | null
  readonly designName: string
  readonly compactWordChart: boolean
  readonly pageFormat: PageFormat
  readonly colorPrint: boolean
  readonly includePageNumbers: boolean
}
