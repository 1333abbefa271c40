/*
 * Turns the first letter of a name into a grid of beads in two colours. The letter is drawn as
 * text on a hidden canvas, each bead samples its own rectangle of pixels, and the resulting grid
 * is painted as cloth.
 */
import { type Argb, noBead } from '../../basics/argb'
import { firstCharacters } from '../../basics/characters'
import { type Grid, gridFrom } from '../../basics/grid'
import { pieceOf } from '../../stitch/piece'
import type { Painter } from '../../stitch/previews/drawing-fit'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { clothPainter } from './framed-piece'

const columns = 47
const rows = 23
/** The size of a bead in pixels. */
const bead = { width: 5, height: 6 }

/** Paints the first letter of a name as a loom pattern. */
export function wovenLetterPainter(name: string, thread: Argb, ground: Argb): Painter {
  // A name without any visible character gives '?'.
  const letter = letterGrid(firstCharacters(name.trim(), 1).toUpperCase() || '?', thread, ground)
  return clothPainter(pieceOf(letter))
}

function letterGrid(letter: string, thread: Argb, ground: Argb): Grid {
  const canvas = hiddenCanvas(columns * bead.width, rows * bead.height)
  const { width, height } = canvas.canvas
  canvas.font = `800 ${0.92 * height}px "Roboto Variable", "Vazirmatn Variable", sans-serif`
  canvas.textAlign = 'center'
  canvas.textBaseline = 'alphabetic'
  const { actualBoundingBoxAscent: above, actualBoundingBoxDescent: below } = canvas.measureText(letter)
  // Centres the ink of the letter, not its line box: at height 138, with 100 above the baseline
  // and 0 below, the baseline is at 119 and the ink spans 19 to 119.
  canvas.fillText(letter, width / 2, (height + above - below) / 2)
  const { data } = canvas.getImageData(0, 0, width, height)
  const isCovered = (row: number, column: number) => {
    let covered = 0
    for (let y = row * bead.height; y < (row + 1) * bead.height; y += 1)
      for (let x = column * bead.width; x < (column + 1) * bead.width; x += 1)
        covered += data[4 * (y * width + x) + 3] > 127 ? 1 : 0
    // A bead takes the thread colour when more than 15 of its 30 pixels are mostly opaque.
    return covered > (bead.width * bead.height) / 2
  }
  return gridFrom(
    Array.from({ length: rows }, (_, row) =>
      Array.from({ length: columns }, (_, column) => (isCovered(row, column) ? thread : ground) || noBead),
    ),
  )
}
