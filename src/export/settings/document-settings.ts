import type { Argb } from '../../basics/argb'
import type { DocumentMetadata } from '../../editor/state/document-words'
import type { ReadingOptions } from '../../instructions/word-chart/reading-options'
import type { StepDisplay } from '../../instructions/word-chart/step-display'
import type { PageFormat } from './page-format'

/** What can be printed of a star: each view has a page. */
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

/** What the document says of a bead in place of the catalogue; null where it stays. */
export interface MaterialOverride {
  readonly code: string | null
  readonly name: string | null
}

/** How many sheets the grid is spread over. */
export interface SheetTiles {
  readonly across: number
  readonly down: number
}

type DocumentReading = Omit<ReadingOptions, 'brickStartFromBottom'> & StepDisplay

/** What goes into a pattern document, and how it looks. */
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
  /** 1 to 4, along the longer side. */
  readonly gridPageCount: number
  /** Cut both ways instead, so that letters can be read. */
  readonly readableTiles: SheetTiles | null
  /** Clockwise. */
  readonly rotationQuarterTurns: number
  /** The grid as a picture instead of beads that can be enlarged without end. */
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
