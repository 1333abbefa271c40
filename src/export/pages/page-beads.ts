/*
 * Draws single beads with their letters onto a page canvas. What depends on the colour alone,
 * namely fill, outline and letter, is worked out once per colour and reused, while draw adds
 * position and rotation. This relies on bead size, settings and page look staying the same during
 * the life of a pen.
 */
import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { PatternDocumentSettings } from '../settings/document-settings'
import type { BeadPaint, PageCanvas } from './page-canvas'
import type { PageLook } from './page-layout'
import { fittedLetterSize, letterColour } from './page-legend'
import { svgFillColor } from './svg-text'

interface BeadLook {
  readonly paint: BeadPaint
  readonly letter: { readonly text: string; readonly size: number; readonly colour: string } | null
}

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Draws the beads of a page, which all have the same size. Empty cells are pale outlines. */
export class BeadPen {
  private readonly looks = new Map<Argb, BeadLook>()
  private readonly strokeWidth: number
  private readonly showsLetters: boolean

  constructor(
    private readonly canvas: PageCanvas,
    private readonly bead: Size,
    private readonly shape: BeadShape,
    private readonly letters: ReadonlyMap<Argb, string>,
    private readonly settings: PatternDocumentSettings,
    private readonly pageLook: PageLook,
  ) {
    // A bead of width 10 gets 0.25. The limits apply below a width of 4 and above 16.
    this.strokeWidth = clamp(0.025 * bead.width, 0.1, 0.4)
    this.showsLetters = drawsLetters(settings)
  }

  /** Draws a bead around its centre. Angles are in degrees. The letter stays upright when the page is rotated. */
  draw(colour: Argb, x: number, y: number, turn: number, pageTurn: number): void {
    const { canvas, shape, bead } = this
    const isEmpty = isEmptyBeadColor(colour)
    if (isEmpty && this.settings.hideEmptyCells) return
    let look = this.looks.get(colour)
    if (!look) {
      look = this.lookOf(colour, isEmpty)
      this.looks.set(colour, look)
    }
    // The group is closed under the same condition below, or the rotation would also apply to the
    // beads that follow.
    if (turn !== 0) canvas.beginGroup({ turn, about: [x, y] })
    const box = { left: x - bead.width / 2, top: y - bead.height / 2, ...bead }
    canvas.bead(box, shape, look.paint)
    if (look.letter) {
      const { text, size, colour } = look.letter
      // The letter is drawn inside the rotated group, so both rotations are taken back: with a
      // page turned by 90 and a bead by 30, this is -90 - 30 = -120. The baseline offset turns
      // along, which keeps the letter centred.
      const upright = pageTurn - turn
      canvas.text({
        x: x - Math.sin(radians(upright)) * 0.35 * size,
        y: y + Math.cos(radians(upright)) * 0.35 * size,
        size,
        parts: [{ text, isBold: true }],
        colour,
        anchor: 'middle',
        turn: upright,
      })
    }
    if (turn !== 0) canvas.endGroup()
  }

  private lookOf(colour: Argb, isEmpty: boolean): BeadLook {
    const { colorPrint } = this.settings
    const { hasOutlines } = this.pageLook
    // Empty cells keep their pale outline even in a look without outlines, because they have no
    // fill and would be invisible.
    const stroke = isEmpty ? '#cccccc' : hasOutlines ? '#000000' : null
    const paint = {
      fill: isEmpty ? null : svgFillColor(colour, colorPrint),
      stroke,
      strokeWidth: this.strokeWidth,
    }
    const text = this.showsLetters && !isEmpty && this.letters.get(colour)
    if (!text) return { paint, letter: null }
    const wanted = letterShare * Math.min(this.bead.width, this.bead.height)
    // For a bead 5 wide and 10 high, 2.75 is wanted. "AAA" has a rough width of 2.16, so it gets
    // 0.88 * 5 / 2.16, about 2.04.
    const size = fittedLetterSize(text, wanted, this.bead.width)
    return { paint, letter: { text, size, colour: letterColour(colour, colorPrint) } }
  }
}

/** The font size of the letters, relative to the shorter side of a bead. */
export const letterShare = 0.55

/** Without colour, only the letters distinguish the beads. */
export const drawsLetters = ({ showBeadLetters, colorPrint }: PatternDocumentSettings) =>
  showBeadLetters || !colorPrint
