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

/** Half the width of the widest outline around a focused bead, in drawing units. */
const focusOutline = 0.525
/** The cache is cleared above this size, which is 32 MB. */
const maxPixels = 8_000_000

export interface BeadAppearance extends BeadStyle {
  /** The size of an upright bead, in drawing units. */
  readonly width: number
  readonly height: number
  readonly hasLetters: boolean
}

/** The scale and rotation in which beads are rendered to pixels. */
interface BeadRendering {
  /** Pixels per drawing unit, along the width and the height of an upright bead. */
  readonly scaleX: number
  readonly scaleY: number
  /** The total rotation of the beads. */
  readonly turn: number
  /**
   * Pixels per drawing unit for letters. Rounding makes some upright beads a pixel wider or higher than others; their
   * letters must still have one size.
   */
  readonly letterScale: number
  /** The smallest box that upright beads get on the screen, or null for tilted beads. */
  readonly minBox: Size | null
}

/** Returns the picture of a bead with this colour and this index in `beadStates`. */
export type FindPicture = (colour: Argb, state: number) => PixelPicture

interface RenderedPictures {
  readonly hasLetters: boolean
  /** By colour, then by state. */
  readonly pictures: Map<number, PixelPicture[]>
}

/** A cache of bead pictures. Each is rendered when it is first needed. */
export class BeadPictures {
  private readonly context = hiddenCanvas(1, 1)
  private readonly cache = new Map<string, RenderedPictures>()
  private readonly letters = new Map<Argb, string>()
  private pixels = 0

  constructor(readonly appearance: BeadAppearance) {}

  /** Updates the letters. Returns true when a known colour has got another letter. */
  updateLetters(letters: ReadonlyMap<Argb, string>): boolean {
    const renamed = [...letters].filter(([colour, letter]) => (this.letters.get(colour) ?? letter) !== letter)
    for (const { hasLetters, pictures } of this.cache.values()) {
      if (hasLetters) for (const [colour] of renamed) pictures.delete(keyOf(colour))
    }
    for (const [colour, letter] of letters) this.letters.set(colour, letter)
    return renamed.length > 0
  }

  /** Whether letters are readable at this number of pixels per drawing unit. */
  showLettersAt(scale: number): boolean {
    return this.appearance.hasLetters && isLegible(letterSize(this.appearance), scale)
  }

  /** Returns the look-up function for one scale and rotation. The centre of each picture is the centre of its bead. */
  picturesAt(rendering: BeadRendering): FindPicture {
    if (this.pixels > maxPixels) {
      this.cache.clear()
      this.pixels = 0
    }
    const name = `${rendering.scaleX} ${rendering.scaleY} ${rendering.turn}`
    const { pictures, hasLetters } = this.cache.get(name) ?? {
      pictures: new Map<number, PixelPicture[]>(),
      hasLetters: this.showLettersAt(rendering.letterScale),
    }
    this.cache.set(name, { pictures, hasLetters })
    return (colour, state) => {
      const key = keyOf(colour)
      let states = pictures.get(key)
      if (!states) {
        states = []
        pictures.set(key, states)
      }
      states[state] ??= this.draw(rendering, colour, state)
      return states[state]
    }
  }

  private draw(
    { scaleX, scaleY, turn, letterScale, minBox }: BeadRendering,
    colour: Argb,
    index: number,
  ): PixelPicture {
    const { appearance, context } = this
    const state = beadStates[index]
    const box = { width: appearance.width * scaleX, height: appearance.height * scaleY }
    // Upright beads fill their pixels to the edge. Tilted and enlarged ones need a margin.
    const margin = state.isFocused
      ? Math.ceil(((focusGrowth - 1) / 2) * Math.max(box.width, box.height) + focusOutline * scaleX)
      : minBox
        ? 0
        : 1
    const width = wholePixels(rotatedWidth(box, turn)) + 2 * margin
    const height = wholePixels(rotatedHeight(box, turn)) + 2 * margin
    context.canvas.width = width
    context.canvas.height = height
    context.translate(width / 2, height / 2)
    context.rotate(turn)
    context.scale(scaleX, scaleY)
    if (isEmptyBeadColor(colour)) {
      paintEmptyCell(context, appearance, appearance)
    } else {
      paintBead(context, colour, appearance, appearance, state)
      const letter = appearance.hasLetters && !state.isNumbered && this.letters.get(colour)
      const x = minBox ? margin + minBox.width / 2 : width / 2
      const y = minBox ? margin + minBox.height / 2 : height / 2
      context.setTransform(letterScale, 0, 0, letterScale, x, y)
      if (letter) paintLetter(context, letter, colour, appearance, state)
    }
    this.pixels += width * height
    return pixelPicture(context.getImageData(0, 0, width, height))
  }
}

/** As signed integers, opaque colours are small numbers, for which map look-ups are much faster. */
const keyOf = (colour: Argb) => colour | 0

/** The tolerance absorbs rounding errors just above a whole number. */
const wholePixels = (length: number) => Math.max(1, Math.ceil(length - 0.001))
