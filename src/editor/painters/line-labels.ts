import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { firstAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { TutorialModeState } from '../state/tutorial-mode'
import { digitWidth, type TextLook } from './canvas-text'

/** A number or arrow beside the grid. It stays upright when the view is turned. */
export interface LineLabel extends Point, TextLook {
  readonly text: string
}

const blue: Argb = 0xff2196f3
/** The arrows of the reading steps have the same colours. */
const leftward: Argb = 0xffe65100
const rightward: Argb = 0xff1976d2
/** While the piece is woven, numbers step back behind the arrow. */
const pale: Argb = 0xff8d9199

const numberedStyles: readonly StitchStyle[] = ['loom', 'peyote', 'brick', 'crochet']

/** The first row of the fringe below the body of an earring, or null for other pieces. */
export function fringeStart({ staggerLayout, rows }: StitchGeometry): number | null {
  if (staggerLayout?.variant !== 'fringeEarring') return null
  const start = staggerLayout.segments[1]?.start ?? rows
  return start < rows ? start : null
}

/** The numbers of rows and columns, and the arrow at the beads that are being woven. */
export function lineLabels(
  geometry: StitchGeometry,
  quarterTurns: number,
  weaving: TutorialModeState | null,
): LineLabel[] {
  if (!numberedStyles.includes(geometry.style)) return []
  return [...columnLabels(geometry, quarterTurns, weaving), ...rowLabels(geometry, quarterTurns, weaving)]
}

const longerSide = ({ cellWidth, cellHeight }: StitchGeometry) => Math.max(cellWidth, cellHeight)

/** Lines that move together share a number. */
function linesPerNumber({ staggerLayout, rows, columns }: StitchGeometry) {
  const axis = staggerLayout && firstAxis(staggerLayout)
  const groupSize = staggerLayout?.segments[0]?.pattern.groupSize ?? 1
  return {
    rows: axis === 'rows' ? clamp(groupSize, 1, rows) : 1,
    columns: axis === 'columns' ? clamp(groupSize, 1, columns) : 1,
  }
}

/** Numbers that stand side by side shrink until there is some air between them. */
function sizeOfNumbers(wanted: number, count: number, pitch: number, areSideBySide: boolean): number {
  const room = (0.85 * pitch) / String(count).length
  return areSideBySide ? Math.min(wanted, room / digitWidth) : wanted
}

function columnLabels(geometry: StitchGeometry, quarterTurns: number, weaving: TutorialModeState | null) {
  const { columns, columnPitch, cellWidth, patternSize } = geometry
  const group = linesPerNumber(geometry).columns
  const gap = 0.35 * longerSide(geometry)
  const isBelow = weaving !== null || quarterTurns >= 2
  const count = Math.ceil(columns / group)
  const size = sizeOfNumbers(0.7 * cellWidth, count, group * columnPitch, quarterTurns % 2 === 0)
  const y = isBelow ? patternSize.height + gap + size / 2 : -gap - size / 2
  return Array.from(
    { length: count },
    (_, i): LineLabel => ({
      text: String(i + 1),
      x: (i * group + (group - 1) / 2) * columnPitch + cellWidth / 2,
      y,
      size,
      ...(weaving && { colour: pale }),
    }),
  )
}

function rowLabels(geometry: StitchGeometry, quarterTurns: number, weaving: TutorialModeState | null) {
  const { rows, rowPitch, cellHeight, patternSize } = geometry
  const aside = 1.35 * longerSide(geometry)
  const isFlipped = quarterTurns >= 2
  const left = -aside
  const right = patternSize.width + aside
  const usual = isFlipped ? right : left
  const group = linesPerNumber(geometry).rows
  const fringe = fringeStart(geometry)
  const middleRow = fringe === null ? group * Math.floor(Math.floor(rows / 2) / group) : -1
  const size = sizeOfNumbers(
    0.8 * cellHeight,
    Math.ceil(rows / group),
    group * rowPitch,
    quarterTurns % 2 === 1,
  )
  const middleOf = (row: number) => row * rowPitch + cellHeight / 2

  const arrow = weaving && needleArrow(geometry, quarterTurns, weaving, { left, right })
  const labels: LineLabel[] = arrow ? [arrow] : []
  for (let row = 0; row < rows; row++) {
    if (arrow?.row === row && arrow.x === usual) continue
    const isFringe = fringe !== null && row >= fringe
    const step = isFringe ? 1 : group
    const counted = row - (isFringe ? fringe : 0)
    if (counted % step !== 0 && row !== middleRow) continue
    const number = Math.floor(counted / step) + 1
    const startsFringe = row === fringe
    labels.push({
      text: startsFringe ? (isFlipped ? `◄ ${number}` : `${number} ►`) : String(number),
      x: usual,
      y: middleOf(row + (step - 1) / 2),
      size,
      weight: !weaving && (row === middleRow || startsFringe) ? 700 : 400,
      ...(weaving && { colour: pale }),
      ...(startsFringe && { colour: blue }),
    })
  }
  return labels
}

/** The arrow of the present step, beside its row where the needle begins. Columns and rings have none. */
function needleArrow(
  { rowPitch, cellHeight, patternSize }: StitchGeometry,
  quarterTurns: number,
  { steps, currentStepIndex }: TutorialModeState,
  { left, right }: { readonly left: number; readonly right: number },
): (LineLabel & { readonly row: number }) | null {
  const step = steps[currentStepIndex]
  if (!step || step.positions.length === 0 || !['left', 'right'].includes(step.direction)) return null
  const isLeftward = step.direction === 'left'
  const rows = step.positions.map(({ row }) => row)
  const [first, last] = [Math.min(...rows), Math.max(...rows)]
  return {
    row: first,
    text: '→↓←↑'[((isLeftward ? 2 : 0) + quarterTurns) % 4],
    x: isLeftward ? right : left,
    y: ((first + last) / 2) * rowPitch + cellHeight / 2,
    // The whole width is in view: on a wide piece, an arrow as high as a bead could not be seen.
    size: clamp(patternSize.width / 14, 1.6 * cellHeight, 4),
    weight: 700,
    colour: isLeftward ? leftward : rightward,
  }
}
