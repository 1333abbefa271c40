import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import type { ReadStep } from '../../instructions/word-chart/line-numbers'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import { beadProportionsFor } from '../../stitch/bead-proportions'
import type { Piece } from '../../stitch/piece'
import { resolveDocumentMetadata } from '../settings/document-metadata'
import type { PatternDocumentSettings, StarView } from '../settings/document-settings'
import type { PageInk } from './page-ink'
import { writePageHeader } from './page-labels'
import {
  type FittedLook,
  fitPage,
  layoutPage,
  type PageContent,
  type PageLook,
  plainLook,
} from './page-layout'
import { drawLegend, legendOrder } from './page-legend'
import { SvgInk } from './svg-text'

/** A design on its way to paper. */
export interface PrintedPattern {
  readonly piece: Piece
  readonly materials: readonly MaterialEntry[]
  readonly letters: ReadonlyMap<Argb, string>
  readonly settings: PatternDocumentSettings
  readonly startBead: CellReference | null
  /** How it is woven, where that is known: rows and columns have the numbers that the steps call them by. */
  readonly steps: readonly ReadStep[]
}

/** A page of the pattern, which is drawn as the sheet wants it. */
export interface PatternPage {
  /** Of a star. */
  readonly view: StarView | null
  /** Words grow and lines fall away until the page can be read in so much room. */
  fit(room: Size): FittedLook
  sizeFor(look: PageLook): Size
  draw(ink: PageInk, look: PageLook): void
}

/** What is particular to a page: all else is drawn alike. */
interface PageSubject {
  readonly pattern: PrintedPattern
  readonly content: PageContent
  /** The shorter side of a bead. */
  readonly beadSide: number
  readonly headerInformation: string
  drawGrid(ink: PageInk, look: PageLook): void
}

const unitsPerMillimetre = 10

/** The bead as pages draw it. */
export function drawnBead({ beadSize }: Piece) {
  const { width, height } = beadProportionsFor(beadSize)
  return { width: width * unitsPerMillimetre, height: height * unitsPerMillimetre }
}

export function pageOf(subject: PageSubject, view: StarView | null = null): PatternPage {
  const { pattern, content, beadSide, headerInformation } = subject
  const { settings, piece } = pattern
  const { bead, legendEntries } = content
  const smallestText =
    legendEntries > 0 ? 0.45 * bead.height : content.numbers !== 'none' ? 0.7 * beadSide : 0.7 * bead.height
  return {
    view,
    fit: (room) => fitPage({ content, smallestText, beadSide }, room),
    sizeFor: (look) => layoutPage(content, look),
    draw(ink, look) {
      const layout = layoutPage(content, look)
      const { drawingMoves, gridShift, legend, isLegendInGrid } = layout
      if (content.hasHeader) {
        writePageHeader(ink, resolveDocumentMetadata(piece, settings.metadataOverrides), headerInformation, {
          x: layout.headerX,
          pageWidth: layout.width,
          size: bead.height * look.wordScale,
        })
      }
      const drawEntries = () => {
        if (!legend) return
        drawLegend(ink, legendOrder(pattern.materials), legend, {
          bead: { width: bead.width * look.wordScale, height: bead.height * look.wordScale },
          beadSize: piece.beadSize,
          colorPrint: settings.colorPrint,
        })
      }
      if (drawingMoves.length > 0) ink.open(...drawingMoves)
      ink.open({ shift: gridShift })
      subject.drawGrid(ink, look)
      if (isLegendInGrid) drawEntries()
      ink.close()
      if (drawingMoves.length > 0) ink.close()
      if (!isLegendInGrid) drawEntries()
    },
  }
}

/** A page that lists the beads, and has no chart. */
export function legendPage(pattern: PrintedPattern): PatternPage {
  const bead = drawnBead(pattern.piece)
  const page = pageOf({
    pattern,
    beadSide: Math.min(bead.width, bead.height),
    headerInformation: '',
    content: {
      bead,
      box: { left: 0, top: 0, right: 0, bottom: 0 },
      quarterTurns: 0,
      hasHeader: false,
      numbers: 'none',
      legendEntries: legendOrder(pattern.materials).length,
      legendGap: 0,
    },
    drawGrid() {},
  })
  return noLarger(page, 1)
}

/** The same page, blown up no further than this. */
export function noLarger(page: PatternPage, scale: number): PatternPage {
  const fit: PatternPage['fit'] = (room) => {
    const look = page.fit(room)
    return { ...look, scale: Math.min(scale, look.scale) }
  }
  return { ...page, fit }
}

/** The page as SVG text, in its own size. */
export function writePatternSvg(page: PatternPage, look: PageLook = plainLook): string {
  const { width, height } = page.sizeFor(look)
  const ink = new SvgInk(width, height)
  page.draw(ink, look)
  return String(ink)
}
