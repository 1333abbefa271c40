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

const numberedStyles: readonly StitchStyle[] = ['loom', 'peyote', 'brick', 'crochet']

/** The first row of the fringe below the body of an earring, or null for other pieces. */
export function fringeStart({ staggerLayout, rows }: StitchGeometry): number | null {
  if (staggerLayout?.variant !== 'fringeEarring') return null
  const start = staggerLayout.segments[1]?.start ?? rows
  return start < rows ? start : null
}

/** The numbers of rows and columns, and the arrow at the row that is being woven. */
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
export function linesPerNumber({ staggerLayout, rows, columns }: StitchGeometry) {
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

  const labels: LineLabel[] = []
  for (let row = 0; row < rows; row++) {
    if (weaving?.currentRow === row) {
      const arrow = { y: middleOf(row), size: cellHeight, weight: 700, colour: blue } as const
      const isLeftward = readsLeftward(geometry.style, quarterTurns, weaving)
      if (weaving.tutorialStyle === 'evenOdd' && geometry.style === 'peyote') {
        labels.push({ ...arrow, text: isLeftward ? '◄' : '►', x: isLeftward === isFlipped ? left : right })
      } else {
        labels.push({ ...arrow, text: '►', x: usual })
      }
      continue
    }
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
      weight: row === middleRow || startsFringe ? 700 : 400,
      ...(startsFringe && { colour: blue }),
    })
  }
  return labels
}

function readsLeftward(style: StitchStyle, quarterTurns: number, weaving: TutorialModeState): boolean {
  const { tutorialStyle, currentRow, showingEvenBeads } = weaving
  const isStated = tutorialStyle === 'evenOdd' && style === 'peyote' && currentRow > 0
  const isLeftward = isStated ? showingEvenBeads : currentRow % 2 === 0
  return quarterTurns === 2 ? !isLeftward : isLeftward
}
