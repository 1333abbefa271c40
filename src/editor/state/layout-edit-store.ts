import { createStore } from '../../basics/store'
import {
  defaultStaggerLayout,
  firstAxis,
  type OffsetAxis,
  type OffsetPhase,
  phaseAt,
  type StaggerLayout,
  staggeredLayout,
  straightLayout,
} from '../../stitch/stagger-layout'
import { runEdit } from './edit-pipeline'
import { onGridChanged, openGridSize } from './grid-store'
import { gridGenerationProvider } from './open-design'
import { currentStitch, restoreStitch, type Stitch } from './stitch-state'

/** A phase for each row, or for each column. */
interface LinePhases {
  readonly axis: OffsetAxis
  readonly phases: readonly OffsetPhase[]
}

/** The stagger of the open design while the user edits it. */
export interface LayoutEditState extends LinePhases {
  readonly isActive: boolean
  /** The number of phases that repeat over all lines; with 1, every line has its own phase. */
  readonly repeatLength: number
  /** The stitch before editing began. */
  readonly before: Stitch
}

const idle: LayoutEditState = {
  isActive: false,
  axis: 'rows',
  phases: [],
  repeatLength: 1,
  before: { style: 'peyote', layout: null, isLocked: false },
}

export const layoutEditProvider = createStore<LayoutEditState>(idle)

export function startLayoutEditing(): void {
  const before = currentStitch()
  show({ ...initialPhases(before), isActive: true, repeatLength: 1, before })
}

/** Restores a layout edit after a reload. */
export function resumeLayoutEditing(state: LayoutEditState): void {
  show(state)
  followGridSize()
}

/** The phases of the current layout. A design without a layout of its own starts unshifted. */
function initialPhases({ style, layout }: Stitch): LinePhases {
  const axis = (layout && firstAxis(layout)) ?? (style === 'peyote' ? 'columns' : 'rows')
  const { rows, columns } = openGridSize()
  const phases = straightLines(axis).map((straight, line) =>
    layout ? phaseAt(layout, line, line, rows, columns) : straight,
  )
  return { axis, phases }
}

const straightLines = (axis: OffsetAxis) => Array<OffsetPhase>(openGridSize()[axis]).fill('zero')

const nextPhase = { zero: 'pos', pos: 'neg', neg: 'zero' } as const

/** Switches a row or column to its next phase: unshifted, half a bead one way, half a bead the other way. */
export function togglePhase(line: number): void {
  edit(({ phases }) => ({
    phases: phases.map((phase, index) => (index === line ? nextPhase[phase] : phase)),
  }))
}

/** Repeats the phases of the first lines, up to the last shifted one, over the whole grid. */
export function repeatLayoutPattern(): void {
  edit(({ phases }) => {
    const length = phases.findLastIndex((phase) => phase !== 'zero') + 1
    return length > 0 ? { phases: phases.map((_, line) => phases[line % length]), repeatLength: length } : {}
  })
}

export function resetLayoutPhases(): void {
  edit(({ axis }) => ({ phases: straightLines(axis), repeatLength: 1 }))
}

export function switchLayoutAxis(): void {
  edit((state) => {
    const axis = state.axis === 'rows' ? 'columns' : 'rows'
    return { axis, phases: straightLines(axis), repeatLength: 1 }
  })
}

function edit(change: (state: LayoutEditState) => Partial<LayoutEditState>): void {
  const state = layoutEditProvider.getState()
  if (state.isActive) show({ ...state, ...change(state) })
}

/** Shows the grid with the edited layout immediately. */
function show(state: LayoutEditState): void {
  const { axis } = state
  const layout = buildLayoutFromPhases(state)
  // Without an explicit layout, brick would be drawn with its default stagger.
  const straight = staggeredLayout(axis, { sequence: ['zero'] })
  layoutEditProvider.setState(state)
  restoreStitch({
    style: axis === 'rows' ? 'brick' : 'loom',
    layout: firstAxis(layout) ? layout : straight,
    isLocked: false,
  })
}

function buildLayoutFromPhases({ before, axis, phases, repeatLength }: LayoutEditState): StaggerLayout {
  if (isStraight(phases)) {
    const isStaggered = before.style === 'peyote' || before.style === 'brick'
    return isStaggered ? defaultStaggerLayout(before.style) : straightLayout('standard')
  }
  const repeats = repeatLength > 1 && repeatLength <= phases.length
  return staggeredLayout(
    axis,
    { sequence: repeats ? phases.slice(0, repeatLength) : phases },
    { variant: 'custom' },
  )
}

const isStraight = (phases: readonly OffsetPhase[]) => phases.every((phase) => phase === 'zero')

/** The stitch of the design once the edited layout is applied. */
export function appliedStitch(): Stitch {
  const state = layoutEditProvider.getState()
  if (!state.isActive) return currentStitch()
  const { before, axis, phases } = state
  const initial = initialPhases(before)
  const isUnchanged = axis === initial.axis && phases.every((phase, line) => phase === initial.phases[line])
  if (isUnchanged) return before
  if (!isStraight(phases)) return currentStitch()
  return { style: before.style, layout: buildLayoutFromPhases(state), isLocked: false }
}

/** Applies the layout. One undo restores the previous stitch. */
export function finishLayoutEditing(): void {
  const { isActive, before } = layoutEditProvider.getState()
  if (!isActive) return
  const stitch = appliedStitch()
  cancelLayoutEditing()
  if (stitch !== before) runEdit('convert', (grid) => grid, { stitch })
}

/** Restores the previous stitch. */
export function cancelLayoutEditing(): void {
  const { isActive, before } = layoutEditProvider.getState()
  if (!isActive) return
  restoreStitch(before)
  layoutEditProvider.setState(idle)
}

/** Adapts the phases when undo has changed the number of rows or columns. */
function followGridSize(): void {
  const { axis, phases } = layoutEditProvider.getState()
  if (phases.length === openGridSize()[axis]) return
  edit(() => ({ phases: straightLines(axis).map((straight, line) => phases[line] ?? straight) }))
}

onGridChanged(followGridSize)
gridGenerationProvider.subscribe(cancelLayoutEditing)
