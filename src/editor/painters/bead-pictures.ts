import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { rotatedHeight, rotatedWidth } from '../../stitch/shaped-placement'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import {
  type BeadStyle,
  focusGrowth,
  letterSize,
  paintBead,
  paintEmptyCell,
  paintLetter,
} from './bead-painter'
import { beadStates } from './bead-states'
import { isLegible } from './canvas-text'
import { type PixelPicture, pixelPicture } from './pixel-sheet'

/** Half the width of the widest outline around a focused bead. */
const focusOutline = 0.525
/** Uses 32 MB. */
const mostPixels = 8_000_000

export interface BeadLook extends BeadStyle {
  /** The size of an upright bead, in drawing units. */
  readonly width: number
  readonly height: number
  readonly hasLetters: boolean
}

/** The scale and rotation in which beads are rendered to pixels. */
interface BeadCut {
  /** Pixels per drawing unit, along the width and the height of an upright bead. */
  readonly scaleX: number
  readonly scaleY: number
  /** The total rotation of the beads. */
  readonly turn: number
  /** Rounding makes some upright beads a pixel wider or higher than others; their letters must still have one size. */
  readonly letterScale: number
  /** The smallest box that upright beads get on the screen, or null for tilted beads. */
  readonly leastBox: Size | null
}

/** Returns the picture of a bead with this colour and this index in `beadStates`. */
export type FindPicture = (colour: Argb, state: number) => PixelPicture

interface CutPictures {
  readonly hasLetters: boolean
  /** By colour, then by state. */
  readonly pictures: Map<number, PixelPicture[]>
}

/** A cache of bead pictures. Each is rendered when it is first needed. */
export class BeadPictures {
  private readonly easel = hiddenCanvas(1, 1)
  private readonly known = new Map<string, CutPictures>()
  private readonly letters = new Map<Argb, string>()
  private pixels = 0

  constructor(readonly look: BeadLook) {}

  /** Updates the letters. Returns true when a known colour has got another letter. */
  learnLetters(letters: ReadonlyMap<Argb, string>): boolean {
    const renamed = [...letters].filter(([colour, letter]) => (this.letters.get(colour) ?? letter) !== letter)
    for (const { hasLetters, pictures } of this.known.values()) {
      if (hasLetters) for (const [colour] of renamed) pictures.delete(keyOf(colour))
    }
    for (const [colour, letter] of letters) this.letters.set(colour, letter)
    return renamed.length > 0
  }

  /** Whether letters are readable at this number of pixels per drawing unit. */
  showLettersAt(scale: number): boolean {
    return this.look.hasLetters && isLegible(letterSize(this.look), scale)
  }

  /** Returns the look-up function for one scale and rotation. The centre of each picture is the centre of its bead. */
  cutAs(cut: BeadCut): FindPicture {
    if (this.pixels > mostPixels) {
      this.known.clear()
      this.pixels = 0
    }
    const name = `${cut.scaleX} ${cut.scaleY} ${cut.turn}`
    const { pictures, hasLetters } = this.known.get(name) ?? {
      pictures: new Map<number, PixelPicture[]>(),
      hasLetters: this.showLettersAt(cut.letterScale),
    }
    this.known.set(name, { pictures, hasLetters })
    return (colour, state) => {
      const key = keyOf(colour)
      let states = pictures.get(key)
      if (!states) {
        states = []
        pictures.set(key, states)
      }
      states[state] ??= this.draw(cut, colour, state)
      return states[state]
    }
  }

  private draw(
    { scaleX, scaleY, turn, letterScale, leastBox }: BeadCut,
    colour: Argb,
    index: number,
  ): PixelPicture {
    const { look, easel } = this
    const state = beadStates[index]
    const box = { width: look.width * scaleX, height: look.height * scaleY }
    // Upright beads fill their pixels to the edge. Tilted and enlarged ones need a margin.
    const air = state.isFocused
      ? Math.ceil(((focusGrowth - 1) / 2) * Math.max(box.width, box.height) + focusOutline * scaleX)
      : leastBox
        ? 0
        : 1
    const width = wholePixels(rotatedWidth(box, turn)) + 2 * air
    const height = wholePixels(rotatedHeight(box, turn)) + 2 * air
    easel.canvas.width = width
    easel.canvas.height = height
    easel.translate(width / 2, height / 2)
    easel.rotate(turn)
    easel.scale(scaleX, scaleY)
    if (isEmptyBeadColor(colour)) {
      paintEmptyCell(easel, look, look)
    } else {
      paintBead(easel, colour, look, look, state)
      const letter = look.hasLetters && !state.isNumbered && this.letters.get(colour)
      const x = leastBox ? air + leastBox.width / 2 : width / 2
      const y = leastBox ? air + leastBox.height / 2 : height / 2
      easel.setTransform(letterScale, 0, 0, letterScale, x, y)
      if (letter) paintLetter(easel, letter, colour, look, state)
    }
    this.pixels += width * height
    return pixelPicture(easel.getImageData(0, 0, width, height))
  }
}

/** As signed integers, opaque colours are small numbers, which a map finds much faster. */
const keyOf = (colour: Argb) => colour | 0

/** The tolerance absorbs rounding errors just above a whole number. */
const wholePixels = (length: number) => Math.max(1, Math.ceil(length - 0.001))
