import { firstCharacters } from '../../basics/characters'
import type { Rect, Size } from '../../basics/rect'
import type { PdfPicture, PdfWriter } from './pdf-writer'
import type { SetLine } from './text-setter'

const edge = 20
const logoSide = 12
const belowHeader = 12
const firstTop = edge + 50
const footerHeight = 18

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
  readonly left = edge
  /** Where a text goes on that began on the sheet before. */
  readonly continuedTop = edge + logoSide + belowHeader
  readonly width: number
  readonly bottom: number

  constructor(
    readonly writer: PdfWriter,
    private readonly furniture: Furniture,
  ) {
    this.width = furniture.sheet.width - 2 * edge
    this.bottom = furniture.sheet.height - edge - footerHeight
  }

  /** A section begins on a sheet of its own. */
  beginSection(title: string): void {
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
    if (this.top + height > this.bottom) this.openSheet()
    draw(this.top)
    this.top += height
  }

  /**
   * Lines that may go on on the next sheet. `paint` draws what lies under and beside each part of them, which is at
   * least so high.
   */
  addLines(
    lines: readonly SetLine[],
    { above = 0, below = 0, least = 0, indent = 0, hanging = 0, spacing = 0, paint }: LineBlock = {},
  ): void {
    const heightOf = (line: SetLine) => lineHeight * line.size + spacing
    for (let next = 0; next < lines.length; ) {
      const isFirst = next === 0
      if (this.top + Math.max(least, above + heightOf(lines[next]) + below) > this.bottom) this.openSheet()
      let height = above + below
      let end = next
      while (
        end < lines.length &&
        (end === next || this.top + height + heightOf(lines[end]) <= this.bottom)
      ) {
        height += heightOf(lines[end])
        end++
      }
      height = Math.max(least, height)
      paint?.(this.boxAt(this.top, this.width, height), isFirst)
      let y = this.top + above
      for (; next < end; next++) {
        const line = lines[next]
        const x = this.left + indent + (next > 0 ? hanging : 0)
        const end = this.left + this.width - indent
        this.writer.write(line, line.isRightToLeft ? end - line.width : x, y + line.size)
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
