/*
 * Lays out the opening section of the document: maker, title, facts, preview and materials.
 * Drawing goes through the flow, whose `top` moves down as blocks are added; a block's height is
 * worked out first, and its callback then draws from the top it is given. Preview and materials
 * stand side by side if the list is short enough, otherwise one below the other. Row heights are
 * computed by one function for both the layout decision and the drawing, so the two must stay in
 * step.
 */
import type { Argb } from '../../basics/argb'
import { gramsToBuy } from '../../colour/beads-per-gram'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { Piece } from '../../stitch/piece'
import { legendOrder } from '../pages/page-legend'
import { svgFillColor } from '../pages/svg-text'
import { resolveDocumentMetadata } from '../settings/document-metadata'
import type { PatternDocumentSettings } from '../settings/document-settings'
import type { PdfPicture } from './pdf-writer'
import { containedIn, lineHeight, type SheetFlow } from './sheet-flow'

interface Overview {
  readonly piece: Piece
  readonly settings: PatternDocumentSettings
  readonly thumbnail: PdfPicture | null
  readonly shopLogo: PdfPicture | null
  readonly materials: readonly MaterialEntry[]
  /**
   * Colours without a photograph are simply missing here and get a plain swatch and a lower row.
   */
  readonly beadImages: ReadonlyMap<Argb, PdfPicture>
}

/** Adds the section with the maker, the facts about the piece, its preview and the materials. */
export function addOverview(flow: SheetFlow, overview: Overview): void {
  const { settings, thumbnail, materials } = overview
  flow.beginSection('Overview')
  addBranding(flow, overview)
  flow.addSpace(20)
  addTitle(flow, settings.designName, 24)
  flow.addSpace(10)
  if (settings.includeMetadata) addMetadata(flow, overview)
  flow.addSpace(20)

  const rows = legendOrder(materials)
  const heights = rows.map(({ color }) => rowHeight(overview.beadImages.has(color)))
  // The 30 is the heading of the list. Twelve rows without photographs take 30 + 12 × 38 = 486.
  const listHeight = heights.reduce((sum, height) => sum + height, 30)
  // The list has to fit into the free height, because `flow.top` is set back afterwards to draw
  // the preview beside it. That would go wrong if the list had moved on to another sheet.
  const isSideBySide = thumbnail && rows.length <= 12 && listHeight <= flow.freeArea.height
  if (isSideBySide) {
    // Two columns with a gap of 20: a flow width of 520 gives 250 each. Without materials the
    // preview gets the full width.
    const width = rows.length > 0 ? (flow.width - 20) / 2 : flow.width
    const { top } = flow
    if (rows.length > 0) addMaterials(flow, overview, rows, width)
    const below = flow.top
    flow.top = top
    addPreview(flow, thumbnail, { left: flow.left + flow.width - width, width, maxWidth: 350 })
    // Continues below the taller of the two columns, so that what follows overlaps neither.
    flow.top = Math.max(below, flow.top)
    return
  }
  if (thumbnail) {
    addPreview(flow, thumbnail, { left: flow.left, width: flow.width, maxWidth: 400 })
    flow.addSpace(20)
  }
  if (rows.length > 0) addMaterials(flow, overview, rows, flow.width)
}

/** Shrinks a title that is too wide for one line. Wraps it if that is not enough. */
export function addTitle(flow: SheetFlow, text: string, size: number, isCentred = false): void {
  const { width } = flow.writer.text.line([{ text, size, isBold: true }])
  // With size 24 and 500 available, a title 600 wide shrinks to 24 × 500 / 600 = 20. One 1000 wide
  // would need 12, but stops at 0.65 × 24 = 15.6 and wraps. Short titles are not enlarged.
  const fitted = Math.max(0.65 * size, Math.min(size, (size * flow.width) / width))
  flow.addLines(flow.writer.text.lines([{ text, size: fitted, isBold: true }], flow.width), { isCentred })
}

const logoSide = 80

function addBranding(flow: SheetFlow, { settings, shopLogo }: Overview): void {
  const { shopName, creatorName, contactInfo } = settings
  const spans = [
    ...(shopName ? [{ text: shopName, size: 16, isBold: true }] : []),
    ...(creatorName ? [{ text: `By ${creatorName}`, size: 12 }] : []),
    ...(contactInfo ? [{ text: contactInfo, size: 10, colour: '#616161' }] : []),
  ]
  // The longer side becomes 80 and the other keeps the proportion: 200 by 100 turns into 80 by 40.
  const logo = shopLogo && {
    width: logoSide * Math.min(1, shopLogo.width / shopLogo.height),
    height: logoSide * Math.min(1, shopLogo.height / shopLogo.width),
  }
  // Text wraps before the logo, with a gap of 16. Without a logo it may use the whole width.
  const width = flow.width - (logo ? logo.width + 16 : 0)
  const lines = spans.flatMap((span) => flow.writer.text.lines([span], width))
  const textHeight = lines.reduce((sum, { size }) => sum + lineHeight * size, 0)
  // The higher of text and logo decides, plus 8 that leave room for the line below. With neither,
  // the block is 8 high and consists of that line alone.
  const height = Math.max(textHeight, logo?.height ?? 0) + 8
  flow.addBlock(height, (top) => {
    let y = top
    for (const line of lines) {
      flow.writer.write(line, flow.left, y + line.size)
      y += lineHeight * line.size
    }
    if (shopLogo && logo) {
      const left = flow.left + flow.width - logo.width
      flow.writer.picture(shopLogo, flow.boxAt(top, logo.width, logo.height, left))
    }
    flow.writer.rule(flow.left, flow.left + flow.width, top + height - 1, '#000000', 2)
  })
}

function addMetadata(flow: SheetFlow, { piece, settings }: Overview): void {
  const { dimensions, stitch, sizeCm, sizeIn } = resolveDocumentMetadata(piece, settings.metadataOverrides)
  // Hiding the dimensions also hides both sizes, which leaves the stitch as a single cell across
  // the full width.
  const cells = settings.hideDimensions
    ? [['Stitch', stitch]]
    : [
        ['Dimensions', dimensions],
        ['Stitch', stitch],
        ['Size (cm)', sizeCm],
        ['Size (in)', sizeIn],
      ]
  const width = flow.width / cells.length
  const { text } = flow.writer
  // The 12 taken off leaves 6 free on either side of a centred value.
  const values = cells.map(([, value]) => text.lines([{ text: value, size: 12, isBold: true }], width - 12))
  // The cell with the most lines sets the height of the whole box. The other 32 hold the label, at
  // 18, and the start of the values, at 34.
  const valueHeight = lineHeight * 12 * Math.max(...values.map((lines) => lines.length))
  flow.addBlock(valueHeight + 32, (top) => {
    flow.writer.box(flow.boxAt(top, flow.width, valueHeight + 32), { fill: '#eeeeee', radius: 5 })
    cells.forEach(([label], index) => {
      const middle = flow.left + (index + 0.5) * width
      flow.writer.writeText({ text: label, size: 10, colour: '#616161' }, middle, top + 18, 'middle')
      values[index].forEach((line, at) => {
        flow.writer.write(line, middle - line.width / 2, top + 34 + at * lineHeight * 12)
      })
    })
  })
}

interface PreviewPlace {
  readonly left: number
  readonly width: number
  readonly maxWidth: number
}

function addPreview(flow: SheetFlow, thumbnail: PdfPicture, { left, width, maxWidth }: PreviewPlace): void {
  // The width limit doubles as a switch: 400, passed when the preview stands alone, allows a
  // height of 300, while the 350 of the side-by-side layout allows a square. Changing the 400 in
  // `addOverview` alone would change the height as well.
  const maxHeight = maxWidth === 400 ? 300 : maxWidth
  const placeWidth = Math.min(width, maxWidth)
  // Only the size of this box is used, so its top of 0 does not matter. The real place is known
  // once the block is added.
  const size = containedIn(thumbnail, flow.boxAt(0, placeWidth, maxHeight))
  flow.addBlock(size.height + 40, (top) => {
    const middle = left + width / 2
    flow.writer.writeText({ text: 'Design Preview', size: 20, isBold: true }, middle, top + 20, 'middle')
    const box = flow.boxAt(top + 36, size.width, size.height, middle - size.width / 2)
    flow.writer.paper(box)
    flow.writer.picture(thumbnail, box)
  })
}

/**
 * Swatch, 4 above and 4 below it, and a gap of 6 after the row: 62 with a photograph, 38 without.
 */
const rowHeight = (hasPhoto: boolean) => (hasPhoto ? 48 : 24) + 8 + 6

function addMaterials(
  flow: SheetFlow,
  { beadImages, piece, settings }: Overview,
  materials: readonly MaterialEntry[],
  width: number,
): void {
  // Reserves the heading together with one row, so that the heading is not left alone at the foot
  // of a sheet.
  flow.addBlock(30 + rowHeight(beadImages.size > 0), (top) => {
    flow.writer.writeText({ text: 'Materials List', size: 16, isBold: true }, flow.left, top + 16)
  })
  // Gives the reserved row back. With photographs 30 + 62 are taken and 62 returned, so the first
  // material starts 30 below the top of the heading.
  flow.addSpace(-rowHeight(beadImages.size > 0))
  for (const material of materials) {
    const photo = beadImages.get(material.color) ?? null
    const height = rowHeight(photo !== null)
    // A block per material lets a long list continue on the next sheet between two rows. The drawn
    // row is 6 lower than its block, which makes the gap.
    flow.addBlock(height, (top) =>
      drawMaterial(
        flow,
        { ...material, grams: gramsToBuy(material.count, piece.beadSize.label) },
        photo,
        settings.colorPrint,
        flow.boxAt(top, width, height - 6),
      ),
    )
  }
}

/**
 * `boxAt` is called apart from its flow here, so it has to work without `this`.
 */
function drawMaterial(
  { writer, boxAt }: SheetFlow,
  { color, symbol, code, name, count, grams }: MaterialEntry & { readonly grams: number },
  photo: PdfPicture | null,
  colorPrint: boolean,
  row: { readonly left: number; readonly top: number; readonly width: number; readonly height: number },
): void {
  const side = photo ? 48 : 24
  writer.box(row, { stroke: '#e0e0e0', strokeWidth: 0.5, radius: 3 })
  const swatch = boxAt(row.top + 4, side, side, row.left + 4)
  if (photo) {
    // The photograph is drawn 1.35 times as large as the swatch and clipped to it. For a side of
    // 48 it is 64.8 wide and starts 8.4 before the edge, so the middle fills the swatch and the
    // borders are cut off.
    const spread = (0.35 * side) / 2
    const shown = boxAt(swatch.top - spread, 1.35 * side, 1.35 * side, swatch.left - spread)
    writer.clip(swatch, 3, () => writer.picture(photo, shown))
  } else {
    writer.box(swatch, { fill: svgFillColor(color, colorPrint), radius: 3 })
  }
  // Drawn last, so that the outline lies over the photograph or the colour.
  writer.box(swatch, { stroke: '#616161', strokeWidth: 1, radius: 3 })

  const badgeSize = photo ? 10 : 9
  const weight = `${count}  ≈${grams.toFixed(1)}g`
  const badge = writer.text.line([{ text: weight, size: badgeSize, isBold: true, colour: '#0d47a1' }])
  const middle = row.top + row.height / 2
  // The badge is measured first because the text to its left gets what remains. The 18 are 12 of
  // padding inside the badge and 6 up to the edge of the row.
  const badgeLeft = row.left + row.width - badge.width - 18
  writer.box(boxAt(middle - 8, badge.width + 12, 16, badgeLeft), { fill: '#bbdefb', radius: 8 })
  // A baseline about a third of the size below the middle makes the digits look vertically
  // centred.
  writer.write(badge, badgeLeft + 6, middle + 0.35 * badgeSize)

  const [codeSize, nameSize] = photo ? [11, 10] : [9, 8]
  const left = swatch.left + side + 8
  const room = badgeLeft - left - 6
  // A material without a code carries its name in the title, and the second line is then left out
  // so that the name is not printed twice.
  const title = { text: `${symbol} - ${code || name}`, size: codeSize, isBold: true }
  writer.write(writer.text.fitted(title, room), left, middle - 3)
  if (code)
    writer.write(writer.text.fitted({ text: name, size: nameSize }, room), left, middle + nameSize + 1)
}
