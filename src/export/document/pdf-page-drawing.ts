/*
 * Scales a page of the pattern to fit an area, centres it on white paper and draws it as PDF
 * operators. The page draws in its own units through a canvas, and one matrix maps those units to
 * the sheet. The canvas remembers the last fill and stroke it set, so that neighbouring beads of
 * one colour don't repeat them. That memory must be dropped whenever the PDF state changes behind
 * its back.
 */
import type { Rect } from '../../basics/rect'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { BeadPaint, PageCanvas, PageText, RuledLine, Transform } from '../pages/page-canvas'
import type { PatternPage } from '../pages/pattern-page'
import type { GlyphRun } from './pdf-fonts'
import { type PdfWriter, pdfNumber } from './pdf-writer'

/** Draws a page of the pattern as large as it fits, centred in the area. */
export function drawPatternPage(writer: PdfWriter, page: PatternPage, room: Rect): void {
  const look = page.fit(room)
  const size = page.sizeFor(look)
  const [width, height] = [size.width * look.scale, size.height * look.scale]
  // A page 50 wide at scale 3 takes 150 of a room of 200, which leaves 25 on either side.
  const left = room.left + (room.width - width) / 2
  const top = room.top + (room.height - height) / 2
  // The paper is in sheet coordinates, so it has to come before the matrix is set.
  writer.paper({ left, top, width, height })
  writer.addOperator(`q ${[look.scale, 0, 0, look.scale, left, top].map(precise).join(' ')} cm`)
  page.draw(new PdfCanvas(writer), look)
  writer.addOperator('Q')
}

/** Transforms need more digits than coordinates. */
const precise = (x: number) => `${Math.round(x * 1e6) / 1e6}`

const radians = (degrees: number) => (degrees * Math.PI) / 180

class PdfCanvas implements PageCanvas {
  private fill: string | null = null
  private stroke: string | null = null
  private readonly letters = new Map<string, { runs: readonly GlyphRun[]; width: number }>()

  constructor(private readonly writer: PdfWriter) {}

  beginGroup(...transforms: readonly Transform[]): void {
    this.writer.addOperator('q')
    // Each matrix applies within the ones before it, so the last transform acts on the coordinates
    // first.
    for (const transform of transforms)
      this.writer.addOperator(`${matrixOf(transform).map(precise).join(' ')} cm`)
  }

  endGroup(): void {
    this.writer.addOperator('Q')
    // Q brings back the colours from before the group, which the remembered ones may not match.
    this.fill = null
    this.stroke = null
  }

  bead(box: Rect, shape: BeadShape, { fill, stroke, strokeWidth }: BeadPaint): void {
    if (!fill && !stroke) return
    if (fill) this.fillWith(fill)
    if (stroke) this.strokeWith(stroke, strokeWidth)
    this.writer.outline(box, shape === 'round' ? Math.min(box.width, box.height) / 2 : 0)
    this.writer.addOperator(fill && stroke ? 'B' : fill ? 'f' : 'S')
  }

  line({ left, right, y, colour, opacity, width }: RuledLine): void {
    this.writer.strokeOpacity(opacity)
    this.writer.rule(left, right, y, colour, width)
    this.writer.strokeOpacity(1)
    // The rule set its own colour and width, so the next outlined bead has to set them again.
    this.stroke = null
  }

  text({ x, y, size, parts, colour = '#000000', anchor = 'start', turn = 0, outlineWidth }: PageText): void {
    const [cos, sin] = [Math.cos(radians(turn)), Math.sin(radians(turn))]
    const set = parts.map(({ text, isBold = false }) => this.setLetters(text, isBold))
    const width = size * set.reduce((sum, part) => sum + part.width, 0)
    // With a width of 30, "middle" starts 15 before the anchor, measured along the turned
    // baseline.
    const before = { start: 0, middle: width / 2, end: width }[anchor]
    this.fillWith(colour)
    if (outlineWidth) {
      this.strokeWith(colour, outlineWidth)
      this.writer.addOperator('2 Tr')
    }
    let along = -before
    for (const part of set) {
      this.writer.glyphs(part.runs, size, x + cos * along, y + sin * along, cos, sin)
      along += size * part.width
    }
    // The rendering mode outlasts the text object, so later text would be outlined too.
    if (outlineWidth) this.writer.addOperator('0 Tr')
  }

  private setLetters(text: string, isBold: boolean) {
    const key = `${Number(isBold)}${text}`
    let letters = this.letters.get(key)
    if (!letters) {
      // Set at size 1, so one entry serves every font size.
      const { runs, width } = this.writer.text.line([{ text: text.trimEnd(), size: 1, isBold }])
      // The layout drops trailing spaces; each counts as 0.25 of the font size here, so the next
      // part keeps its distance.
      const blank = text.length > text.trimEnd().length ? 0.25 * (text.length - text.trimEnd().length) : 0
      letters = { runs: runs.flatMap((run) => run.glyphs), width: width + blank }
      this.letters.set(key, letters)
    }
    return letters
  }

  private fillWith(colour: string): void {
    if (colour === this.fill) return
    this.fill = colour
    this.writer.addOperator(`${this.writer.colour(colour)} rg`)
  }

  private strokeWith(colour: string, width: number): void {
    const key = `${colour} ${width}`
    if (key === this.stroke) return
    this.stroke = key
    this.writer.addOperator(`${this.writer.colour(colour)} RG ${pdfNumber(width)} w`)
  }
}

function matrixOf(transform: Transform): readonly number[] {
  if ('shift' in transform) return [1, 0, 0, 1, ...transform.shift]
  const [cos, sin] = [Math.cos(radians(transform.turn)), Math.sin(radians(transform.turn))]
  const [x, y] = transform.about ?? [0, 0]
  // The last two numbers keep the point `about` in place: a turn of 90 about (10, 0) gives the
  // offset (10, -10), which maps (10, 0) to itself.
  return [cos, sin, -sin, cos, x - x * cos + y * sin, y - x * sin - y * cos]
}
