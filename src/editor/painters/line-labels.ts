import type { Argb } from '../../basics/argb'
import {
  fringeStart,
  lineNumbers,
  middleLine,
  smallestDistance,
} from '../../instructions/word-chart/line-numbers'
import type { OffsetAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { TutorialModeState } from '../state/tutorial-mode'

/** The label of a row or column. */
export interface LineLabel {
  readonly text: string
  /** Counted from 1. Rows or columns that move together share a number. */
  readonly number: number
  /** The centre of its rows or columns, in drawing units. */
  readonly middle: number
  readonly weight?: 400 | 700
  readonly colour?: Argb
  /** The reading direction for an arrow: 1 from left to right, -1 from right to left. */
  readonly reads?: 1 | -1
}

/** The labels of all rows, or of all columns. */
interface Ruler {
  readonly labels: readonly LineLabel[]
  /** The distance between two numbers, in drawing units. */
  readonly pitch: number
}

export type Rulers = Readonly<Record<OffsetAxis, Ruler>>

const blue: Argb = 0xff2196f3
/** The same colours as the arrows of the reading steps. */
const leftward: Argb = 0xffe65100
const rightward: Argb = 0xff1976d2

const numberedStyles: readonly StitchStyle[] = ['loom', 'peyote', 'brick', 'crochet']

/** The row and column numbers, with an arrow at the row that is being woven. Null for pieces without numbered rows. */
export function lineRulers(geometry: StitchGeometry, weaving: TutorialModeState | null): Rulers | null {
  if (!numberedStyles.includes(geometry.style)) return null
  return { rows: rowRuler(geometry, weaving), columns: columnRuler(geometry, weaving) }
}

function columnRuler(geometry: StitchGeometry, weaving: TutorialModeState | null): Ruler {
  const { columnPitch, cellWidth } = geometry
  const columns = lineNumbers(geometry, 'columns', weaving ?? {})
  const labels = columns.map((lines) => ({
    text: String(lines.number),
    number: lines.number,
    middle: middleLine(lines) * columnPitch + cellWidth / 2,
  }))
  return { labels, pitch: smallestDistance(columns) * columnPitch }
}

function rowRuler(geometry: StitchGeometry, weaving: TutorialModeState | null): Ruler {
  const { rows, rowPitch, cellHeight } = geometry
  const fringe = fringeStart(geometry)
  const middleRow = fringe === null && !weaving ? Math.floor(rows / 2) : -1
  const middleOf = (row: number) => row * rowPitch + cellHeight / 2
  const numbered = lineNumbers(geometry, 'rows', weaving ?? {})
  const labels = numbered.map((lines): LineLabel => {
    const { number, first, last } = lines
    const startsFringe = first === fringe
    return {
      text: startsFringe ? `${number} ►` : String(number),
      number,
      middle: middleOf(middleLine(lines)),
      weight: startsFringe || (first <= middleRow && middleRow <= last) ? 700 : 400,
      ...(startsFringe && { colour: blue }),
    }
  })
  const arrow = weaving && needleArrow(weaving, middleOf)
  return { labels: arrow ? [...labels, arrow] : labels, pitch: smallestDistance(numbered) * rowPitch }
}

/** The arrow at the row of the current step. Steps along columns or rings have none. */
function needleArrow(
  { steps, currentStepIndex }: TutorialModeState,
  middleOf: (row: number) => number,
): LineLabel | null {
  const step = steps[currentStepIndex]
  if (!step || step.positions.length === 0 || step.lineIndex < 0) return null
  if (step.direction !== 'left' && step.direction !== 'right') return null
  const rows = step.positions.map(({ row }) => row)
  const isLeftward = step.direction === 'left'
  return {
    text: '',
    number: 0,
    middle: middleOf((Math.min(...rows) + Math.max(...rows)) / 2),
    weight: 700,
    colour: isLeftward ? leftward : rightward,
    reads: isLeftward ? -1 : 1,
  }
}

const steps = [1, 5, 10, 20, 50, 100]

/**
 * All labels if there is room for them, else only every fifth, tenth and so on. Coloured labels are always included and
 * displace those too close to them. `minDistance` is in pixels.
 */
export function labelsWithRoom(
  { labels, pitch }: Ruler,
  scale: number,
  minDistance: number,
): readonly LineLabel[] {
  const step = steps.find((lines) => lines * pitch * scale >= minDistance) ?? 200
  const marks = labels.filter(({ colour }) => colour !== undefined)
  const hasRoom = ({ middle }: LineLabel) =>
    marks.every((mark) => Math.abs(mark.middle - middle) * scale >= minDistance)
  return labels.filter((label) => {
    if (marks.includes(label)) return true
    return (label.number === 1 || label.number % step === 0) && hasRoom(label)
  })
}
