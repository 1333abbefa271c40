import { firstCharacters } from '../../basics/characters'
import type { Rect, Size } from '../../basics/rect'
import type { PdfPicture, PdfWriter } from './pdf-writer'
import type { SetLine } from './text-setter'

const edge = 20
const logoSide = 12
const belowHeader = 12
const firstTop = edge + 50
const footerHeight = 18
const betweenColumns = 16

/** Of the size of its letters. */
export const lineHeight = 1.3

interface Furniture {
  readonly sheet: Size
  readonly designName: string
  readonly logo: PdfPicture | null
  readonly hasPageNumbers: boolean
}

/** The sheets of a document. What is put on them goes on on the next one when there is no room left. */
export class SheetFlow {
  /** Where the next thing goes. */
  top = 0
  /** Where a text goes on that began on the sheet before. */
  readonly continuedTop = edge + logoSide + belowHeader
  readonly bottom: number
  private columns = { count: 1, index: 0, top: 0 }

  constructor(
    readonly writer: PdfWriter,
    private readonly furniture: Furniture,
  ) {
    this.bottom = furniture.sheet.height - edge - footerHeight
  }

  get left(): number {
    return edge + this.columns.index * (this.width + betweenColumns)
  }

  get width(): number {
    return this.widthOfColumns(this.columns.count)
  }

  widthOfColumns(count: number): number {
    return (this.furniture.sheet.width - 2 * edge + betweenColumns) / count - betweenColumns
  }

  /** A section begins on a sheet of its own. */
  beginSection(title: string): void {
    this.columns = { count: 1, index: 0, top: 0 }
    this.openSheet()
    this.writer.addBookmark(title)
    this.top = firstTop
  }

  private openSheet(): void {
    this.writer.addSheet()
    this.brandMark()
    this.pageNumberFooter()
    this.top = this.continuedTop
  }

  /** From here to the end of the section the text stands in columns. */
  beginColumns(count: number): void {
    this.columns = { count, index: 0, top: this.top }
  }

  private goOn(): void {
    const { count, index, top } = this.columns
    if (index + 1 < count) {
      this.columns = { count, index: index + 1, top }
      this.top = top
    } else {
      this.columns = { count, index: 0, top: this.continuedTop }
      this.openSheet()
    }
  }

  private brandMark(): void {
    const { logo } = this.furniture
    if (logo) this.writer.picture(logo, containedIn(logo, this.boxAt(edge, logoSide, logoSide)))
    const text = { text: 'Orvane', size: 8, colour: '#757575' }
    this.writer.writeText(text, edge + (logo ? logoSide + 6 : 0), edge + 9)
  }

  private pageNumberFooter(): void {
    const { sheet, designName, hasPageNumbers } = this.furniture
    const line = sheet.height - edge - 2
    this.writer.writeText({ text: firstCharacters(designName, 70), size: 8, colour: '#9e9e9e' }, edge, line)
    if (!hasPageNumbers) return
    const text = `Page ${this.writer.sheetCount}`
    this.writer.writeText({ text, size: 10 }, sheet.width - edge, line, 'end')
  }

  boxAt(top: number, width: number, height: number, left = this.left): Rect {
    return { left, top, width, height }
  }

  /** All that is left of this sheet. */
  get room(): Rect {
    return this.boxAt(this.top, this.width, this.bottom - this.top)
  }

  space(height: number): void {
    this.top += height
  }

  /** Something that is never parted. */
  keep(height: number, draw: (top: number) => void): void {
    if (this.top + height > this.bottom) this.goOn()
    draw(this.top)
    this.top += height
  }

  /**
   * Lines that stay together where a sheet has room for all of them, and else go on on the next one. `paint` draws what
   * lies under and beside each part of them, which is at least so high.
   */
  addLines(lines: readonly SetLine[], block: LineBlock = {}): void {
    const { above = 0, below = 0, least = 0, indent = 0, hanging = 0, spacing = 0, paint } = block
    const heightOf = (line: SetLine) => lineHeight * line.size + spacing
    const whole = lines.reduce((sum, line) => sum + heightOf(line), above + below)
    const fitsSheet = whole <= this.bottom - this.continuedTop
    for (let next = 0; next < lines.length; ) {
      const isFirst = next === 0
      const wanted = fitsSheet ? whole : above + heightOf(lines[next]) + below
      if (this.top + Math.max(least, wanted) > this.bottom) this.goOn()
      let height = above + below
      let end = next
      while (
        end < lines.length &&
        (fitsSheet || end === next || this.top + height + heightOf(lines[end]) <= this.bottom)
      ) {
        height += heightOf(lines[end])
        end++
      }
      height = Math.max(least, height)
      paint?.(this.boxAt(this.top, this.width, height), isFirst)
      let y = this.top + above
      for (; next < end; next++) {
        const line = lines[next]
        const left = indent + (next > 0 ? hanging : 0)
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
  readonly least?: number
  readonly indent?: number
  /** Of the lines after the first. */
  readonly hanging?: number
  readonly spacing?: number
  readonly isCentred?: boolean
  readonly paint?: (box: Rect, isFirst: boolean) => void
}

/** The whole picture, as large as it fits, in the middle of a place. */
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

/** About the room that a page of the pattern has below its title. */
export const patternRoom = ({ width, height }: Size): Size => ({
  width: width - 2 * edge,
  height: height - firstTop - edge - footerHeight - 38,
})
