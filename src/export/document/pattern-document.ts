/*
 * Puts a whole pattern document together in two stages. The first opens the pictures, builds the
 * pattern pages and decides which sections have contents; if there are none, it ends with null
 * before any sheet is begun. The second draws the sections in a fixed order on one `SheetFlow`:
 * 3-D view, overview, pattern, full steps, compact steps and, if no other section took them, the
 * notes. All of them draw through the same `PdfWriter`, whose fonts must be loaded before text is
 * laid out and which is finished last.
 */
import type { Argb } from '../../basics/argb'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { PrintedPattern } from '../pages/pattern-page'
import { buildPatternPages } from '../pages/pattern-pages'
import type { PatternDocumentSettings, StarView } from '../settings/document-settings'
import { addOverview, addTitle } from './document-overview'
import { addNotes, compactInstructionsSection, fullInstructionsSection } from './instruction-sections'
import type { FontFile } from './pdf-fonts'
import { drawPatternPage } from './pdf-page-drawing'
import { type PdfPicture, PdfWriter } from './pdf-writer'
import { containedIn, patternArea, SheetFlow } from './sheet-flow'

/** A picture file of any format. */
type PictureFile = Uint8Array<ArrayBuffer>

/** Everything that a document is made from. Pictures that it does not contain are null. */
export interface PatternDocumentSources extends PrintedPattern {
  readonly language: string
  readonly settings: PatternDocumentSettings
  readonly materials: readonly MaterialEntry[]
  readonly stepTexts: readonly string[]
  readonly compactLines: readonly string[]
  readonly beadImages: ReadonlyMap<Argb, PictureFile>
  readonly thumbnail: PictureFile | null
  readonly preview3d: PictureFile | null
  readonly gridImage: PictureFile | null
  readonly appLogo: PictureFile | null
  /** The titles of a star's pages. */
  readonly viewNames: Readonly<Partial<Record<StarView, string>>>
}

/** How files are loaded. Passed in, because tests have neither a network nor a canvas. */
interface DocumentTools {
  readonly loadFont: FontFile
  /**
   * Draws the picture on white, rotated clockwise and scaled down to `maxSide`. Null when the file is not a picture.
   */
  readonly openPicture: (
    file: PictureFile,
    quarterTurns?: number,
    maxSide?: number,
  ) => Promise<PdfPicture | null>
}

export interface FinishedDocument {
  readonly bytes: Uint8Array<ArrayBuffer>
  readonly sheets: number
}

/** Creates the PDF. Null when none of the chosen contents has anything to show. */
export async function buildPatternDocument(
  sources: PatternDocumentSources,
  { loadFont, openPicture }: DocumentTools,
): Promise<FinishedDocument | null> {
  const { settings, piece, stepTexts, compactLines } = sources
  const { designName, pageFormat } = settings
  const writer = new PdfWriter({ title: designName, language: sources.language, sheet: pageFormat }, loadFont)
  // Not awaited yet: the fonts load while the pictures are prepared.
  const fontsAreReady = writer.fonts.load(textsOf(sources))
  // A missing file stays null without a call, and a file that cannot be decoded also gives null.
  // Later code therefore needs only one check for both.
  const open = async (file: PictureFile | null, turns = 0, longest?: number) =>
    file && openPicture(file, turns, longest)
  // At most 96 pixels on its longer side. It is awaited only when the flow is created, so it is
  // prepared along with the other pictures.
  const appLogo = open(sources.appLogo, 0, 96)
  const thumbnail = await open(
    settings.includeThumbnail ? sources.thumbnail : null,
    settings.rotationQuarterTurns,
  )
  const preview3d = await open(settings.include3dPreview ? sources.preview3d : null)
  const listed = settings.includeBeadList ? sources.materials : []
  const pages =
    settings.includeGridImage && !settings.useImageGrid
      ? buildPatternPages(sources, patternArea(pageFormat))
      : []
  // The picture is used when the settings ask for it, and also when no pattern pages came out. It
  // stays null if the sources have none.
  const gridImage =
    settings.includeGridImage && pages.length === 0
      ? await open(sources.gridImage, settings.rotationQuarterTurns)
      : null
  // Judged by the opened thumbnail, not by the setting, so a picture that failed to open does not
  // leave an empty overview.
  const hasOverview = thumbnail !== null || listed.length > 0
  const hasSteps = settings.includeWordChart && stepTexts.length > 0
  const hasCompact = settings.compactWordChart && compactLines.length > 0
  // Notes and logos do not count here: a document with nothing else is not made.
  if (!preview3d && !hasOverview && pages.length === 0 && !gridImage && !hasSteps && !hasCompact) return null

  await fontsAreReady
  const flow = new SheetFlow(writer, {
    sheet: pageFormat,
    designName,
    logo: await appLogo,
    hasPageNumbers: settings.includePageNumbers,
  })

  if (preview3d) {
    flow.beginSection('3-D')
    addTitle(flow, designName, 28, true)
    flow.addSpace(30)
    writer.picture(preview3d, containedIn(preview3d, flow.freeArea))
  }
  if (hasOverview) {
    // Photos that cannot be opened are left out of the map, and the document is made without them.
    const beadImages = new Map<Argb, PdfPicture>()
    for (const [colour, file] of settings.useBeadImages ? sources.beadImages : []) {
      const photo = await openPicture(file)
      if (photo) beadImages.set(colour, photo)
    }
    const shopLogo = await open(settings.logoImage)
    addOverview(flow, { piece, settings, thumbnail, shopLogo, materials: listed, beadImages })
    // The notes are printed once, in the first place that applies: the full steps, the compact
    // steps, the overview, or a section of their own at the end.
    if (!hasSteps && !hasCompact) addNotes(flow, settings.notes)
  }
  pages.forEach((page, index) => {
    // A page with a view gets the title of that view, others their number, such as ` (Page 2 of
    // 3)`. A single page, or a view without a title, gets no suffix.
    const part = page.view ? sources.viewNames[page.view] : `Page ${index + 1} of ${pages.length}`
    addPatternSheet(flow, designName, pages.length > 1 && part ? ` (${part})` : '')
    drawPatternPage(writer, page, flow.freeArea)
  })
  if (gridImage) {
    addPatternSheet(flow, designName, '')
    const box = containedIn(gridImage, flow.freeArea)
    writer.paper(box)
    writer.picture(gridImage, box)
  }
  if (hasSteps) {
    // Only the full steps show this warning. The compact section takes none.
    const warnings = piece.style === 'triangle' ? [cornerWarning] : []
    fullInstructionsSection(flow, stepTexts, settings, warnings)
  }
  if (hasCompact) {
    compactInstructionsSection(flow, compactLines, settings, !hasSteps)
  }
  if (!hasSteps && !hasCompact && !hasOverview && settings.notes) {
    flow.beginSection('Notes')
    addNotes(flow, settings.notes)
  }
  // The bytes are awaited first, so `sheetCount` is read after the writer has finished.
  return { bytes: await writer.finish(), sheets: writer.sheetCount }
}

const cornerWarning = 'ALL CORNER BEADS ARE IN HERRINGBONE STITCH (2 beads together)'

/**
 * Has to run before `flow.freeArea` is read for the drawing, because the title and the space take
 * their part of the sheet.
 */
function addPatternSheet(flow: SheetFlow, designName: string, suffix: string): void {
  flow.beginSection(`Grid Pattern${suffix}`)
  // The isolates (U+2068, U+2069) keep a right-to-left name from reordering the text around it.
  addTitle(flow, `\u2068${designName}\u2069 - Grid Pattern${suffix}`, 20)
  flow.addSpace(12)
}

/**
 * Collects the texts whose characters decide which typefaces are loaded. A text printed in the
 * document but absent here may come out with question marks, so new sources of text have to be
 * added.
 */
function textsOf(sources: PatternDocumentSources) {
  const { settings, materials, stepTexts, compactLines, viewNames } = sources
  const { designName, notes, shopName, creatorName, contactInfo, metadataOverrides } = settings
  // The 95 codes from 32 to 126 are the printable ASCII characters, which cover digits and the
  // fixed English words. The signs after them occur in headings or shortened texts, and the last
  // two are requested only if there are materials or notes, to avoid loading a typeface for
  // nothing.
  return [
    String.fromCharCode(...Array.from({ length: 95 }, (_, index) => 32 + index)),
    '—×…',
    materials.length > 0 ? '≈' : '',
    notes ? '✎' : '',
    designName,
    ...[notes, shopName, creatorName, contactInfo, ...Object.values(metadataOverrides)].map(
      (text) => text ?? '',
    ),
    ...materials.flatMap(({ symbol, code, name }) => [symbol, code, name]),
    ...Object.values(viewNames),
    ...stepTexts,
    ...compactLines,
  ]
}
