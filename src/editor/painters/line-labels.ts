import type { Argb } from '../../basics/argb'
import { clamp } from '../../basics/rounding'
import { firstAxis, type OffsetAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { TutorialModeState } from '../state/tutorial-mode'

/** What stands beside a row or above a column. */
export interface LineLabel {
  readonly text: string
  /** Counted from 1. Lines that move together share a number. */
  readonly number: number
  /** Where its lines have their middle, in the drawing. */
  readonly middle: number
  readonly weight?: 400 | 700
  readonly colour?: Argb
  /** An arrow that leads along the row: 1 from the left of the drawing to its right, -1 back. */
  readonly reads?: 1 | -1
}

/** The labels of all rows or of all columns. */
export interface Ruler {
  readonly labels: readonly LineLabel[]
  /** From one number to the next, in the drawing. */
  readonly pitch: number
}

export type Rulers = Readonly<Record<OffsetAxis, Ruler>>

const blue: Argb = 0xff2196f3
/** The arrows of the reading steps have the same colours. */
const leftward: Argb = 0xffe65100
const rightward: Argb = 0xff1976d2

const numberedStyles: readonly StitchStyle[] = ['loom', 'peyote', 'brick', 'crochet']

/** The first row of the fringe below the body of an earring, or null for other pieces. */
export function fringeStart({ staggerLayout, rows }: StitchGeometry): number | null {
  if (staggerLayout?.variant !== 'fringeEarring') return null
  const start = staggerLayout.segments[1]?.start ?? rows
  return start < rows ? start : null
}

/** The numbers of rows and columns, and the arrow at the row that is being woven. Some pieces have none. */
export function lineRulers(geometry: StitchGeometry, weaving: TutorialModeState | null): Rulers | null {
  if (!numberedStyles.includes(geometry.style)) return null
  return { rows: rowRuler(geometry, weaving), columns: columnRuler(geometry) }
}

/** Lines that move together share a number. */
export function linesPerNumber({ staggerLayout, rows, columns }: StitchGeometry, axis: OffsetAxis): number {
  if (!staggerLayout || firstAxis(staggerLayout) !== axis) return 1
  return clamp(staggerLayout.segments[0].pattern.groupSize, 1, axis === 'rows' ? rows : columns)
}

function columnRuler(geometry: StitchGeometry): Ruler {
  const { columns, columnPitch, cellWidth } = geometry
  const group = linesPerNumber(geometry, 'columns')
  const labels = Array.from({ length: Math.ceil(columns / group) }, (_, index) => ({
    text: String(index + 1),
    number: index + 1,
    middle: (index * group + (group - 1) / 2) * columnPitch + cellWidth / 2,
  }))
  return { labels, pitch: group * columnPitch }
}

function rowRuler(geometry: StitchGeometry, weaving: TutorialModeState | null): Ruler {
  const { rows, rowPitch, cellHeight } = geometry
  const group = linesPerNumber(geometry, 'rows')
  const fringe = fringeStart(geometry)
  const middleRow = fringe === null ? group * Math.floor(Math.floor(rows / 2) / group) : -1
  const middleOf = (row: number) => row * rowPitch + cellHeight / 2

  const needle = weaving && needleRow(weaving)
  const labels: LineLabel[] = []
  for (let row = 0; row < rows; row++) {
    const isFringe = fringe !== null && row >= fringe
    const step = isFringe ? 1 : group
    const counted = row - (isFringe ? fringe : 0)
    const number = Math.floor(counted / step) + 1
    if (needle?.row === row) {
      const { reads, middle } = needle
      const colour = reads < 0 ? leftward : rightward
      labels.push({ text: '', number, middle: middleOf(middle), weight: 700, colour, reads })
    } else if (counted % step === 0) {
      const startsFringe = row === fringe
      labels.push({
        text: startsFringe ? `${number} ►` : String(number),
        number,
        middle: middleOf(row + (step - 1) / 2),
        weight: (row === middleRow && !weaving) || startsFringe ? 700 : 400,
        ...(startsFringe && { colour: blue }),
      })
    }
  }
  return { labels, pitch: group * rowPitch }
}

/** The row of the present step, and which way it is woven. Columns and rings have no such row. */
function needleRow({ steps, currentStepIndex }: TutorialModeState) {
  const step = steps[currentStepIndex]
  if (!step || step.positions.length === 0 || step.lineIndex < 0) return null
  if (step.direction !== 'left' && step.direction !== 'right') return null
  const rows = step.positions.map(({ row }) => row)
  const [first, last] = [Math.min(...rows), Math.max(...rows)]
  return { row: first, middle: (first + last) / 2, reads: step.direction === 'left' ? -1 : 1 } as const
}

const steps = [1, 5, 10, 20, 50, 100]

/** Every label where lines are so many pixels apart, else every fifth or tenth. Those that stand out always stay. */
export function labelsWithRoom({ labels, pitch }: Ruler, scale: number, room: number): readonly LineLabel[] {
  const step = steps.find((lines) => lines * pitch * scale >= room) ?? 200
  const marks = labels.filter(({ colour }) => colour !== undefined)
  const hasRoom = ({ middle }: LineLabel) =>
    marks.every((mark) => Math.abs(mark.middle - middle) * scale >= room)
  return labels.filter((label) => {
    if (marks.includes(label)) return true
    return (label.number === 1 || label.number % step === 0) && hasRoom(label)
  })
}
