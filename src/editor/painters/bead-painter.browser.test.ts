import { expect, test } from 'vitest'
import { loadColorDatabase } from '../../colour/colour-database'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'
import { paintBead, paintLetter } from './bead-painter'

const delica = { width: 1.24, height: 1.6 }
const style = { shape: 'delica', isRealistic: false, emptyCells: 'faint' } as const

/** A canvas that also notes the widths of lines and the sizes of letters, in drawing units. */
function notingCanvas() {
  const canvas = hiddenCanvas(64, 64)
  canvas.setTransform(32, 0, 0, 32, 32, 32)
  const lines: number[] = []
  const letters: number[] = []
  const stroke = canvas.stroke.bind(canvas) as () => void
  canvas.stroke = () => {
    lines.push(canvas.lineWidth)
    stroke()
  }
  canvas.fillText = () => {
    letters.push((Number.parseFloat(canvas.font.split(' ').at(-2)!) * canvas.getTransform().a) / 32)
  }
  return { canvas: canvas as Canvas2d, lines, letters }
}
