import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { turnedHeight, turnedWidth } from '../../stitch/shaped-placement'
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

/** Half the outline of a focused bead, at most. */
const focusOutline = 0.525
/** 32 MB. */
const mostPixels = 8_000_000

export interface BeadLook extends BeadStyle {
  /** Of an upright bead, in drawing units. */
  readonly width: number
  readonly height: number
  readonly hasLetters: boolean
}

/** How beads lie in the pixels of a picture. */
interface BeadCut {
  /** Pixels of a drawing unit, along the width and the height of an upright bead. */
  readonly scaleX: number
  readonly scaleY: number
  /** How far the beads are turned, in all. */
  readonly turn: number
  /** Some straight beads are a pixel wider or higher than others, but their letters are alike. */
  readonly letterScale: number
  /** The smallest box of straight beads on the screen, or null for beads that lean. */
  readonly leastBox: Size | null
}

/** The picture of a bead of this colour, in this place of `beadStates`. */
export type FindPicture = (colour: Argb, state: number) => PixelPicture

interface CutPictures {
  readonly hasLetters: boolean
  /** By colour and state. */
  readonly pictures: Map<number, PixelPicture[]>
}

/** The picture of each bead of a grid, drawn when it is first seen and kept. */
export class BeadPictures {
  private readonly easel = hiddenCanvas(1, 1)
  private readonly known = new Map<string, CutPictures>()
  private readonly letters = new Map<Argb, string>()
  private pixels = 0

  constructor(readonly look: BeadLook) {}

  /** Tells whether a known colour has another letter from now on. */
  learnLetters(letters: ReadonlyMap<Argb, string>): boolean {
    const renamed = [...letters].filter(([colour, letter]) => (this.letters.get(colour) ?? letter) !== letter)
    for (const { hasLetters, pictures } of this.known.values()) {
      if (hasLetters) for (const [colour] of renamed) pictures.delete(keyOf(colour))
    }
    for (const [colour, letter] of letters) this.letters.set(colour, letter)
    return renamed.length > 0
  }

  /** Whether letters can be read with so many pixels for a drawing unit. */
  showLettersAt(scale: number): boolean {
    return this.look.hasLetters && isLegible(letterSize(this.look), scale)
  }

  /** The middle of each picture is the middle of its bead. */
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
    // Straight beads fill their pixels to the edge. Leaning ones and larger ones need some air.
    const air = state.isFocused
      ? Math.ceil(((focusGrowth - 1) / 2) * Math.max(box.width, box.height) + focusOutline * scaleX)
      : leastBox
        ? 0
        : 1
    const width = wholePixels(turnedWidth(box, turn)) + 2 * air
    const height = wholePixels(turnedHeight(box, turn)) + 2 * air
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

/** Signed, the numbers of opaque colours are small, and small numbers are found much faster. */
const keyOf = (colour: Argb) => colour | 0

/** A hair over a whole number is a matter of arithmetic. */
const wholePixels = (length: number) => Math.max(1, Math.ceil(length - 0.001))
