import { firstCharacters } from '../../basics/characters'
import type { Rect, Size } from '../../basics/rect'
import type { PdfPicture, PdfWriter } from './pdf-writer'
import type { TextLine } from './text-layout'

const edge = 20
const logoSide = 12
const belowHeader = 12
const firstTop = edge + 50
const footerHeight = 18
const betweenColumns = 16

/** Relative to the font size. */
export const lineHeight = 1.3

interface SheetFrame {
  readonly sheet: Size
  readonly designName: string
  readonly logo: PdfPicture | null
  readonly hasPageNumbers: boolean
}

/** Fills the sheets of a document from top to bottom, and starts a new one when there is no space left. */
export class SheetFlow {
  /** The top of the next content. */
  top = 0
  /** The top of the text on a sheet that continues a section. */
  readonly continuedTop = edge + logoSide + belowHeader
  readonly bottom: number
  private columns = { count: 1, index: 0, top: 0 }

  constructor(
    readonly writer: PdfWriter,
    private readonly frame: SheetFrame,
  ) {
    this.bottom = frame.sheet.height - edge - footerHeight
  }

  get left(): number {
    return edge + this.columns.index * (this.width + betweenColumns)
  }

  get width(): number {
    return this.widthOfColumns(this.columns.count)
  }

  widthOfColumns(count: number): number {
    return (this.frame.sheet.width - 2 * edge + betweenColumns) / count - betweenColumns
  }

  /** Starts a section on a new sheet. */
  beginSection(title: string): void {
    this.columns = { count: 1, index: 0, top: 0 }
    this.openSheet()
    this.writer.addBookmark(title)
    this.top = firstTop
  }

  private openSheet(): void {
    this.writer.addSheet()
    this.drawBrandMark()
    this.drawFooter()
    this.top = this.continuedTop
  }

  /** Sets the rest of the section in columns. */
  beginColumns(count: number): void {
    this.columns = { count, index: 0, top: this.top }
  }

  private startNextColumn(): void {
    const { count, index, top } = this.columns
    if (index + 1 < count) {
      this.columns = { count, index: index + 1, top }
      this.top = top
    } else {
      this.columns = { count, index: 0, top: this.continuedTop }
      this.openSheet()
    }
  }

  private drawBrandMark(): void {
    const { logo } = this.frame
    if (logo) this.writer.picture(logo, containedIn(logo, this.boxAt(edge, logoSide, logoSide)))
    const text = { text: 'Orvane', size: 8, colour: '#757575' }
    this.writer.writeText(text, edge + (logo ? logoSide + 6 : 0), edge + 9)
  }

  private drawFooter(): void {
    const { sheet, designName, hasPageNumbers } = this.frame
    const line = sheet.height - edge - 2
    this.writer.writeText({ text: firstCharacters(designName, 70), size: 8, colour: '#9e9e9e' }, edge, line)
    if (!hasPageNumbers) return
    const text = `Page ${this.writer.sheetCount}`
    this.writer.writeText({ text, size: 10 }, sheet.width - edge, line, 'end')
  }

  boxAt(top: number, width: number, height: number, left = this.left): Rect {
    return { left, top, width, height }
  }

  /** The free area below the current content. */
  get freeArea(): Rect {
    return this.boxAt(this.top, this.width, this.bottom - this.top)
  }

  addSpace(height: number): void {
    this.top += height
  }

  /** Adds a block that is never split. */
  addBlock(height: number, draw: (top: number) => void): void {
    if (this.top + height > this.bottom) this.startNextColumn()
    draw(this.top)
    this.top += height
  }

  /**
   * Adds lines. They stay together if one sheet has space for all of them; otherwise they continue on the next one.
   * `paint` draws the background of each part. A part is at least `minHeight` high.
   */
  addLines(lines: readonly TextLine[], block: LineBlock = {}): void {
    const { above = 0, below = 0, minHeight = 0, indent = 0, hangingIndent = 0, spacing = 0, paint } = block
    const heightOf = (line: TextLine) => lineHeight * line.size + spacing
    const whole = lines.reduce((sum, line) => sum + heightOf(line), above + below)
    const fitsSheet = whole <= this.bottom - this.continuedTop
    for (let next = 0; next < lines.length; ) {
      const isFirst = next === 0
      const wanted = fitsSheet ? whole : above + heightOf(lines[next]) + below
      if (this.top + Math.max(minHeight, wanted) > this.bottom) this.startNextColumn()
      let height = above + below
      let end = next
      while (
        end < lines.length &&
        (fitsSheet || end === next || this.top + height + heightOf(lines[end]) <= this.bottom)
      ) {
        height += heightOf(lines[end])
        end++
      }
      height = Math.max(minHeight, height)
      paint?.(this.boxAt(this.top, this.width, height), isFirst)
      let y = this.top + above
      for (; next < end; next++) {
        const line = lines[next]
        const left = indent + (next > 0 ? hangingIndent : 0)
        const free = this.width - left - indent - line.width
        const before = block.isCentred ? free / 2 : line.isRightToLeft ? free : 0
        this.writer.write(line, this.left + left + before, y + line.size)
        y += heightOf(line)
      }
      this.top += height
    }
  }
}

interface LineBlock {
  readonly above?: number
  readonly below?: number
  readonly minHeight?: number
  readonly indent?: number
  /** The indentation of all lines but the first. */
  readonly hangingIndent?: number
  readonly spacing?: number
  readonly isCentred?: boolean
  readonly paint?: (box: Rect, isFirst: boolean) => void
}

/** The largest area that shows the whole picture, centred in `place`. */
export function containedIn(picture: Size, place: Rect): Rect {
  const scale = Math.min(place.width / picture.width, place.height / picture.height)
  const [width, height] = [picture.width * scale, picture.height * scale]
  return {
    left: place.left + (place.width - width) / 2,
    top: place.top + (place.height - height) / 2,
    width,
    height,
  }
}

/** The approximate area that a page of the pattern has below its title. */
export const patternArea = ({ width, height }: Size): Size => ({
  width: width - 2 * edge,
  height: height - firstTop - edge - footerHeight - 38,
})
