/*
 * Paints two pictures for sharing, a gift card and an ID card, in layout units that are scaled to
 * pixels. Each painter first waits for the logo and the fonts, then builds a list of parts whose
 * heights are known, and adds these up to get the size of the canvas. Backgrounds and the label
 * are painted next, and the parts follow from top to bottom. The sheet holds the canvas that these
 * steps share: it starts as a tiny one for measuring text and is replaced before anything is
 * painted.
 */
import type { Size } from '../../basics/rect'
import { assetAddress } from '../../platform/assets'
import { deployment } from '../../platform/deployment'
import { appLocale, fillPlaceholders, isRightToLeft, translateKey } from '../../ui/language/language'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import type { Ground } from '../pictures/grounds'
import { lineHeight, loadCardFonts, paintLines, type TextLook, wrapText } from './card-texts'

/** Pixels per unit of a card's layout, so that it is sharp on a phone and in print. */
export const pixelsPerUnit = 3
const cardWidth = 380
export const giftPicture: Size = { width: cardWidth, height: 290 }

const inset = 22
/**
 * The text column runs from 22 to 358, which leaves 336 units for wrapping.
 */
const edges = { left: inset, right: cardWidth - inset }

/** One of the parts that are stacked on a card. `height` is known before painting. */
interface Part {
  readonly height: number
  /**
   * Takes the part's upper edge in layout units. The result is ignored, so a painter may return
   * anything.
   */
  readonly paint: (top: number) => unknown
}

const gap = (height: number): Part => ({ height, paint: () => {} })

/** Builds a card: its parts are measured first, then painted on a canvas of the resulting height. */
class CardSheet {
  /**
   * Serves only for measuring until `begin` replaces it.
   */
  canvas = hiddenCanvas(1, 1)
  readonly isRightToLeft = isRightToLeft(appLocale.getState().code)

  text(words: string, look: TextLook): Part {
    // The lines are wrapped once, here, so the height that sizes the canvas and the lines painted
    // later cannot disagree.
    const lines = wrapText(this.canvas, words, edges.right - edges.left, look)
    return {
      height: lines.length * lineHeight(look),
      // Reads `this.canvas` when painting, not when measuring. A reference taken earlier would
      // still point to the 1 by 1 canvas.
      paint: (top) => paintLines(this.canvas, lines, { ...edges, top }, look, this.isRightToLeft),
    }
  }

  /**
   * Must run after the parts are measured, because it needs their total height, and before the
   * first of them is painted. From here on, all drawing is in layout units.
   */
  begin(height: number) {
    this.canvas = hiddenCanvas(cardWidth * pixelsPerUnit, height * pixelsPerUnit)
    this.canvas.scale(pixelsPerUnit, pixelsPerUnit)
    return this.canvas
  }
}

const heightOf = (parts: readonly Part[]) => parts.reduce((sum, part) => sum + part.height, 0)

interface GiftCard {
  /**
   * Expected in the size of `giftPicture` times `pixelsPerUnit`, 1140 by 870 pixels. Drawing would
   * stretch another size to fit, but the choice of the label's corner reads fixed pixel positions.
   * Null leaves the plain ground.
   */
  readonly picture: ImageBitmap | null
  readonly ground: Ground
  readonly name: string
  /** Missing when a gift is being opened, because its code is no longer needed. */
  readonly sending?: { readonly sender: string; readonly recipient: string; readonly code: string }
}

/** Paints the card for a design: the piece, its name, and the code that opens it. */
export async function paintGiftCard({ picture, ground, name, sending }: GiftCard): Promise<OffscreenCanvas> {
  // The fonts must be there before the first text is wrapped, or its lines would be measured with
  // other letter widths than they are painted with.
  const logo = await loadLogoAndFonts()
  const sheet = new CardSheet()
  // Both forms of the card contain the title, so it is measured once, before the choice.
  const title = sheet.text(name, { size: 28, weight: 800, colour: '#111827', maxLines: 2 })
  const parts = sending
    ? [
        gap(16),
        sheet.text(translateKey('design_picker.share_card_subtitle'), {
          size: 13,
          weight: 700,
          colour: ground.ink,
        }),
        title,
        sheet.text(
          `${fillPlaceholders(translateKey('design_picker.share_card_sender'), sending)} · ${fillPlaceholders(translateKey('design_picker.share_card_recipient'), sending)}`,
          { size: 14, colour: '#5b6472', maxLines: 2 },
        ),
        gap(14),
        codeBox(sheet, sending.code),
        gap(12),
        sheet.text(translateKey('design_picker.share_card_instruction'), {
          size: 13,
          weight: 700,
          colour: '#111827',
          align: 'center',
          maxLines: 3,
        }),
        gap(18),
      ]
    : [gap(14), title, gap(16)]

  const height = giftPicture.height + heightOf(parts)
  const canvas = sheet.begin(height)
  // The layers go from back to front: white for the whole card, the ground's paper behind the
  // picture, then the picture, whose transparent areas let the paper show through.
  canvas.fillStyle = '#ffffff'
  canvas.fillRect(0, 0, cardWidth, height)
  canvas.fillStyle = ground.paper
  canvas.fillRect(0, 0, giftPicture.width, giftPicture.height)
  if (picture) canvas.drawImage(picture, 0, 0, giftPicture.width, giftPicture.height)
  // Painted after the picture, which would otherwise cover it. Without a picture there is nothing
  // to avoid, and the label goes to the start of the reading direction.
  paintLabel(canvas, logo, picture ? isRightCornerBetter(picture, sheet.isRightToLeft) : sheet.isRightToLeft)
  paintParts(parts, giftPicture.height)
  return canvas.canvas
}

function paintParts(parts: readonly Part[], from: number): void {
  // Each part starts where the previous one ends. On the card of an opened gift, the gap is at 290
  // and the title at 290 + 14 = 304.
  let top = from
  for (const { height, paint } of parts) {
    paint(top)
    top += height
  }
}

/** Paints the code in a dashed frame. */
function codeBox(sheet: CardSheet, code: string): Part {
  const height = 78
  return {
    height,
    paint(top) {
      // Taken inside `paint`, because the sheet has a different canvas while the parts are being
      // listed.
      const { canvas } = sheet
      canvas.beginPath()
      canvas.roundRect(edges.left, top, edges.right - edges.left, height, 14)
      // Filled before the frame is drawn, since the fill would otherwise cover the inner half of
      // the line.
      canvas.fillStyle = '#fffbeb'
      canvas.fill()
      canvas.strokeStyle = '#f59e0b'
      canvas.lineWidth = 2
      canvas.setLineDash([7, 5])
      canvas.stroke()
      // Back to solid lines, because the dash pattern would stay in force for later strokes on the
      // same canvas.
      canvas.setLineDash([])
      const centred = { align: 'center' } as const
      const label = translateKey('design_picker.share_card_code')
      paintLines(
        canvas,
        [label],
        { ...edges, top: top + 9 },
        { size: 12, weight: 700, colour: '#92400e', ...centred },
      )
      paintLines(
        canvas,
        [code],
        { ...edges, top: top + 27 },
        { size: 30, weight: 900, colour: '#111827', ...centred },
      )
    },
  }
}

const label = { width: 112, height: 38, top: 16 }
/**
 * The label keeps 16 units from the side: its left edge is at 16, or at 380 - 16 - 112 = 252 in
 * the right corner.
 */
const labelLeft = (isRight: boolean) => (isRight ? cardWidth - 16 - label.width : 16)

/**
 * Chooses the upper corner in which the label covers less of the piece. If they are equal, it is the one at the start
 * of the reading direction.
 */
function isRightCornerBetter(picture: ImageBitmap, isRightToLeft: boolean): boolean {
  // Counts the covered pixels of the picture under each possible label, left first.
  const [left, right] = [false, true].map((isRight) => {
    const { width, height } = label
    const canvas = hiddenCanvas(width, height)
    // From layout units to the picture's pixels: the right corner starts at 756, 48 and measures
    // 336 by 114.
    const corner = [labelLeft(isRight), label.top, width, height].map((length) => length * pixelsPerUnit)
    const [x, y, cornerWidth, cornerHeight] = corner
    // Shrinks the corner to one pixel per unit, so that only 112 * 38 = 4256 pixels have to be
    // counted.
    canvas.drawImage(picture, x, y, cornerWidth, cornerHeight, 0, 0, width, height)
    const { data } = canvas.getImageData(0, 0, width, height)
    // Every fourth byte is a pixel's opacity. Pixels that are at least about half opaque count as
    // part of the piece.
    return data.filter((value, index) => index % 4 === 3 && value > 127).length
  })
  return left === right ? isRightToLeft : right < left
}

/** Paints the product's name on a white label in an upper corner. */
function paintLabel(canvas: Canvas2d, logo: ImageBitmap | null, isRight: boolean): void {
  const { width, height, top } = label
  const left = labelLeft(isRight)
  canvas.beginPath()
  canvas.roundRect(left, top, width, height, 12)
  canvas.fillStyle = 'rgb(255 255 255 / 0.95)'
  canvas.fill()
  if (logo) canvas.drawImage(logo, left + 5, top + 5, 28, 28)
  // The text keeps its place when the logo is missing. It has 112 - 40 = 72 units.
  const place = { left: left + 40, right: left + width, top: top + 8 }
  paintLines(canvas, ['Orvane'], place, { size: 17, weight: 800, colour: '#111827' })
}

/** Paints the user's ID card, which others need for sending designs. In portrait format, readable on a phone. */
export async function paintIdCard(name: string, sharingId: string): Promise<OffscreenCanvas> {
  const logo = await loadLogoAndFonts()
  // Null is allowed here: the gradient painted below then fills the upper area too.
  const photograph = await loadAsset('assets/features/feature_11.jpg')
  const sheet = new CardSheet()
  const box: Part = {
    height: 92,
    paint(top) {
      const { canvas } = sheet
      canvas.beginPath()
      canvas.roundRect(edges.left, top, edges.right - edges.left, 92, 14)
      canvas.fillStyle = 'rgb(11 5 16 / 0.84)'
      canvas.fill()
      canvas.strokeStyle = '#ff2ea6'
      canvas.lineWidth = 1.6
      canvas.stroke()
      // Capitals depend on the language, for example the Turkish "i", so the app's language is
      // passed instead of the device's.
      const title = translateKey('orvane_id_card.title').toLocaleUpperCase(appLocale.getState().code)
      const look = { size: 13, weight: 800, colour: '#ff7ac8', align: 'center' } as const
      paintLines(canvas, [title], { ...edges, top: top + 14 }, look)
      const large = { size: 33, weight: 900, colour: '#ffffff', align: 'center' } as const
      paintLines(canvas, [sharingId], { ...edges, top: top + 35 }, large)
    },
  }
  const photographHeight = 182
  const parts = [
    sheet.text(name, { size: 36, weight: 900, colour: '#ffffff', maxLines: 2 }),
    gap(6),
    sheet.text(translateKey('settings.account.orvane_id_desc'), {
      size: 16,
      weight: 500,
      colour: '#fce7f3',
      maxLines: 4,
    }),
    gap(18),
    box,
    gap(18),
    sheet.text(`${translateKey('orvane_id_card.download_short')}: ${new URL(deployment.webSite).host}`, {
      size: 14,
      weight: 700,
      colour: '#7ef7ea',
      align: 'center',
      maxLines: 2,
    }),
    gap(22),
  ]
  const height = photographHeight + heightOf(parts)
  const canvas = sheet.begin(height)
  // The order of the layers matters from here on: background, photograph, fade, lower area,
  // stripe, label and texts.
  canvas.fillStyle = gradient(canvas, [0, 0, cardWidth, height], ['#120713', '#26102e', '#4f114d'])
  canvas.fillRect(0, 0, cardWidth, height)
  if (photograph)
    canvas.drawImage(photograph, 0, 0, cardWidth, (cardWidth * photograph.height) / photograph.width)
  // Fades the photograph from clear at 60 to the solid colour with which the lower area begins at
  // 182, so that no edge is visible between them.
  canvas.fillStyle = gradient(canvas, [0, 60, 0, photographHeight], ['rgb(30 12 36 / 0)', '#1e0c24'])
  canvas.fillRect(0, 60, cardWidth, photographHeight - 60)
  // The gradient is laid over the whole card but painted only below the photograph. Its first half
  // has a single colour, and the change begins at the middle of the card.
  canvas.fillStyle = gradient(canvas, [0, 0, 0, height], ['#1e0c24', '#1e0c24', '#4f114d'])
  // Starts half a unit higher to leave no seam, and hides whatever part of a tall photograph
  // reaches further down. The canvas cuts off the excess height.
  canvas.fillRect(0, photographHeight - 0.5, cardWidth, height)
  canvas.fillStyle = gradient(canvas, [0, 0, cardWidth, 0], ['#ff2ea6', '#b833ff', '#00c7b7'])
  canvas.fillRect(0, 0, cardWidth, 8)
  paintLabel(canvas, logo, sheet.isRightToLeft)
  paintParts(parts, photographHeight)
  return canvas.canvas
}

function gradient(
  canvas: Canvas2d,
  [fromX, fromY, toX, toY]: readonly [number, number, number, number],
  colours: readonly string[],
): CanvasGradient {
  const paint = canvas.createLinearGradient(fromX, fromY, toX, toY)
  // Spreads the colours evenly: three of them are placed at 0, 0.5 and 1. At least two are needed,
  // because a single one would give 0 / 0, which is not a valid position.
  for (const [index, colour] of colours.entries()) paint.addColorStop(index / (colours.length - 1), colour)
  return paint
}

async function loadLogoAndFonts(): Promise<ImageBitmap | null> {
  const [logo] = await Promise.all([loadAsset('assets/app_logo_needle_2.png'), loadCardFonts()])
  return logo
}

/** Null on failure: the card is complete without it. */
async function loadAsset(path: string): Promise<ImageBitmap | null> {
  const image = new Image()
  image.src = assetAddress(path)
  try {
    await image.decode()
    // The `await` keeps a failure of this step inside the `try`. Without it, the rejection would
    // reach the caller instead of becoming null.
    return await createImageBitmap(image)
  } catch {
    return null
  }
}
