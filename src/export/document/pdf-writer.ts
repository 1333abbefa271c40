import PDFDocument from 'pdfkit'
import { toBytes } from 'pdfkit/output'
import type { Rect, Size } from '../../basics/rect'
import { type FontFile, type GlyphRun, PdfFonts } from './pdf-fonts'
import { type Span, TextLayout, type TextLine } from './text-layout'

export interface Paint {
  readonly fill?: string | null
  readonly stroke?: string | null
  readonly strokeWidth?: number
  readonly radius?: number
}

/** A picture that can be embedded in a PDF, with its size in pixels. */
export interface PdfPicture extends Size {
  readonly bytes: Uint8Array
}

interface DocumentProperties {
  readonly title: string
  readonly language: string
  readonly sheet: Size
}

/** Three decimals keep a page with many thousands of beads small. */
export const pdfNumber = (x: number) => `${Math.round(x * 1000) / 1000}`

/** The distance of the control points of a Bézier curve that forms a quarter circle, relative to its radius. */
const quarterCircle = 0.5523

/** Writes the sheets of a document. Lengths are in points, measured from the top left corner. */
export class PdfWriter {
  readonly fonts: PdfFonts
  readonly text: TextLayout
  sheetCount = 0
  private readonly pdf: PDFDocument
  private operators: string[] = []
  private readonly colours = new Map<string, string>()

  constructor({ title, language, sheet }: DocumentProperties, loadFont: FontFile) {
    this.pdf = new PDFDocument({
      autoFirstPage: false,
      font: null,
      size: [sheet.width, sheet.height],
      margin: 0,
      lang: language,
      displayTitle: true,
      pdfVersion: '1.7',
      info: { Title: title, Creator: 'Orvane', Producer: 'Orvane' },
    })
    this.fonts = new PdfFonts(this.pdf, loadFont)
    this.text = new TextLayout(this.fonts)
  }

  addSheet(): void {
    this.flush()
    this.pdf.addPage()
    this.sheetCount++
  }

  /** Adds an entry to the outline that PDF readers show. */
  addBookmark(title: string): void {
    this.pdf.outline.addItem(title)
  }

  async finish(): Promise<Uint8Array<ArrayBuffer>> {
    this.flush()
    const bytes = toBytes(this.pdf)
    this.pdf.end()
    return bytes
  }

  addOperator(operator: string): void {
    this.operators.push(operator)
  }

  private flush(): void {
    if (this.operators.length > 0) this.pdf.addContent(this.operators.join('\n'))
    this.operators = []
  }

  /** Converts "#rrggbb" to the three colour components of a PDF. */
  colour(hex: string): string {
    let parts = this.colours.get(hex)
    if (!parts) {
      const channels = [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255)
      parts = channels.map(pdfNumber).join(' ')
      this.colours.set(hex, parts)
    }
    return parts
  }

  box(rect: Rect, { fill, stroke, strokeWidth = 1, radius = 0 }: Paint): void {
    if (!fill && !stroke) return
    if (fill) this.addOperator(`${this.colour(fill)} rg`)
    if (stroke) this.addOperator(`${this.colour(stroke)} RG ${pdfNumber(strokeWidth)} w`)
    this.outline(rect, radius)
    this.addOperator(fill && stroke ? 'B' : fill ? 'f' : 'S')
  }

  /** Adds the path of a rectangle, with rounded corners if there is a radius. */
  outline({ left, top, width, height }: Rect, radius = 0): void {
    if (radius === 0) {
      this.addOperator([left, top, width, height].map(pdfNumber).concat('re').join(' '))
      return
    }
    const [right, bottom] = [left + width, top + height]
    const bend = radius * (1 - quarterCircle)
    const path = (operator: string, ...points: number[]) =>
      this.addOperator(`${points.map(pdfNumber).join(' ')} ${operator}`)
    path('m', left + radius, top)
    path('l', right - radius, top)
    path('c', right - bend, top, right, top + bend, right, top + radius)
    path('l', right, bottom - radius)
    path('c', right, bottom - bend, right - bend, bottom, right - radius, bottom)
    path('l', left + radius, bottom)
    path('c', left + bend, bottom, left, bottom - bend, left, bottom - radius)
    path('l', left, top + radius)
    path('c', left, top + bend, left + bend, top, left + radius, top)
    this.addOperator('h')
  }

  rule(left: number, right: number, y: number, colour: string, width: number): void {
    this.addOperator(
      `${this.colour(colour)} RG ${pdfNumber(width)} w ${pdfNumber(left)} ${pdfNumber(y)} m ${pdfNumber(right)} ${pdfNumber(y)} l S`,
    )
  }

  /** Draws a white sheet with a soft shadow to the lower right. */
  paper(rect: Rect): void {
    const greys = ['#f9f9f9', '#f1f1f1', '#e6e6e6', '#d9d9d9', '#cccccc']
    greys.forEach((fill, index) => {
      const spread = 5 - 2 * index
      this.box(
        {
          left: rect.left + 2 - spread,
          top: rect.top + 4 - spread,
          width: rect.width + 2 * spread,
          height: rect.height + 2 * spread,
        },
        { fill, radius: Math.max(1, spread) },
      )
    })
    this.box(rect, { fill: '#ffffff' })
  }

  /** Writes a line of text that starts at `x`. `y` is its baseline. */
  write({ runs }: TextLine, x: number, y: number): void {
    for (const { span, glyphs, width } of runs) {
      this.addOperator(`${this.colour(span.colour ?? '#000000')} rg`)
      this.glyphs(glyphs, span.size, x, y)
      if (span.isUnderlined) {
        this.rule(x, x + width, y + 0.13 * span.size, span.colour ?? '#000000', 0.06 * span.size)
      }
      x += width
    }
  }

  writeText(span: Span, x: number, y: number, align: 'start' | 'middle' | 'end' = 'start'): number {
    const line = this.text.line([span])
    this.write(line, x - { start: 0, middle: line.width / 2, end: line.width }[align], y)
    return line.width
  }

  /** Writes glyphs that are rotated clockwise by the angle with this cosine and sine. */
  glyphs(runs: readonly GlyphRun[], size: number, x: number, y: number, cos = 1, sin = 0): void {
    const turn = [cos, sin, sin, -cos].map(pdfNumber).join(' ')
    for (const { font, glyphs, width } of runs) {
      this.pdf.page.fonts[font.id] ??= font.ref()
      this.addOperator(
        `BT /${font.id} ${pdfNumber(size)} Tf ${turn} ${pdfNumber(x)} ${pdfNumber(y)} Tm <${glyphs}> Tj ET`,
      )
      x += cos * width * size
      y += sin * width * size
    }
  }

  strokeOpacity(opacity: number): void {
    this.flush()
    this.pdf.strokeOpacity(opacity)
  }

  picture({ bytes }: PdfPicture, { left, top, width, height }: Rect): void {
    this.flush()
    this.pdf.image(bytes, left, top, { width, height })
  }

  /** Clips everything that `draw` draws to a rectangle. */
  clip(rect: Rect, radius: number, draw: () => void): void {
    this.addOperator('q')
    this.outline(rect, radius)
    this.addOperator('W n')
    draw()
    this.addOperator('Q')
  }
}
