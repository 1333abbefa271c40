import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import type { ReadStep } from '../../instructions/word-chart/line-numbers'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import { beadProportionsFor } from '../../stitch/bead-proportions'
import type { Piece } from '../../stitch/piece'
import { resolveDocumentMetadata } from '../settings/document-metadata'
import type { PatternDocumentSettings, StarView } from '../settings/document-settings'
import type { PageCanvas } from './page-canvas'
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
import { SvgCanvas } from './svg-text'

/** A design with everything that its printed pages need. */
export interface PrintedPattern {
  readonly piece: Piece
  readonly materials: readonly MaterialEntry[]
  readonly letters: ReadonlyMap<Argb, string>
  readonly settings: PatternDocumentSettings
  readonly startBead: CellReference | null
  /** The weaving steps, if they are known. Rows and columns then have the same numbers as in the steps. */
  readonly steps: readonly ReadStep[]
}

/** A page of the pattern, which can be drawn for any size of paper. */
export interface PatternPage {
  /** Null for pieces other than stars. */
  readonly view: StarView | null
  /** Enlarges text and omits outlines until the page is readable at this size. */
  fit(room: Size): FittedLook
  sizeFor(look: PageLook): Size
  draw(canvas: PageCanvas, look: PageLook): void
}

/** The parts that differ between pages. `pageOf` adds the rest. */
interface PageSubject {
  readonly pattern: PrintedPattern
  readonly content: PageContent
  /** The shorter side of a bead. */
  readonly beadSide: number
  readonly headerInformation: string
  drawGrid(canvas: PageCanvas, look: PageLook): void
}

const unitsPerMillimetre = 10

/** The size of a bead in drawing units. */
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
    draw(canvas, look) {
      const layout = layoutPage(content, look)
      const { drawingTransforms, gridShift, legend, isLegendInGrid } = layout
      if (content.hasHeader) {
        writePageHeader(
          canvas,
          resolveDocumentMetadata(piece, settings.metadataOverrides),
          headerInformation,
          {
            x: layout.headerX,
            pageWidth: layout.width,
            size: bead.height * look.textScale,
          },
        )
      }
      const drawEntries = () => {
        if (!legend) return
        drawLegend(canvas, legendOrder(pattern.materials), legend, {
          bead: { width: bead.width * look.textScale, height: bead.height * look.textScale },
          beadSize: piece.beadSize,
          colorPrint: settings.colorPrint,
        })
      }
      if (drawingTransforms.length > 0) canvas.beginGroup(...drawingTransforms)
      canvas.beginGroup({ shift: gridShift })
      subject.drawGrid(canvas, look)
      if (isLegendInGrid) drawEntries()
      canvas.endGroup()
      if (drawingTransforms.length > 0) canvas.endGroup()
      if (!isLegendInGrid) drawEntries()
    },
  }
}

/** A page with the legend only. */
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
  return withMaxScale(page, 1)
}

/** Limits the scale of a page. */
export function withMaxScale(page: PatternPage, scale: number): PatternPage {
  const fit: PatternPage['fit'] = (room) => {
    const look = page.fit(room)
    return { ...look, scale: Math.min(scale, look.scale) }
  }
  return { ...page, fit }
}

/** The page as SVG, in its own size. */
export function writePatternSvg(page: PatternPage, look: PageLook = plainLook): string {
  const { width, height } = page.sizeFor(look)
  const canvas = new SvgCanvas(width, height)
  page.draw(canvas, look)
  return String(canvas)
}
