import type { CellReference } from '../../basics/grid'
import { createStore } from '../../basics/store'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { MirrorDirection } from '../operations/mirror-cells'
import type { ComplexShapeMirrorMode } from '../operations/shape-symmetry'
import { openGridSize } from './grid-store'
import { stitchStyleProvider } from './stitch-state'

interface MirrorAxisState {
  /** The bead on the mirror axes, or null for the middle of the grid. */
  readonly cell: CellReference | null
  /** True while the next touch on the grid chooses it. */
  readonly awaitsTap: boolean
}

const middle: MirrorAxisState = { cell: null, awaitsTap: false }

export const mirrorAxisProvider = createStore<MirrorAxisState>(middle)
export const mirrorDirectionsProvider = createStore<ReadonlySet<MirrorDirection>>(new Set())
export const mirrorModesProvider = createStore<ReadonlySet<ComplexShapeMirrorMode>>(new Set())

/** Directions and the symmetries of shaped pieces cannot be combined. */
export function toggleMirrorDirection(direction: MirrorDirection): void {
  mirrorModesProvider.setState(new Set(), true)
  mirrorDirectionsProvider.setState((directions) => toggled(directions, direction), true)
}

export function toggleComplexMirrorMode(mode: ComplexShapeMirrorMode): void {
  mirrorDirectionsProvider.setState(new Set(), true)
  mirrorModesProvider.setState((modes) => toggled(modes, mode), true)
}

function toggled<T>(members: ReadonlySet<T>, member: T): ReadonlySet<T> {
  const next = new Set(members)
  if (!next.delete(member)) next.add(member)
  return next
}

export function setMirrorAxis(row: number, column: number): void {
  mirrorAxisProvider.setState({ cell: { row, column }, awaitsTap: false })
}

/** The chosen bead, if it still exists in the grid. */
export function openMirrorAxis(): CellReference | null {
  const { cell } = mirrorAxisProvider.getState()
  const { rows, columns } = openGridSize()
  return cell && cell.row < rows && cell.column < columns ? cell : null
}

export function toggleMirrorAxisPick(): void {
  mirrorAxisProvider.setState(({ awaitsTap }) => ({ awaitsTap: !awaitsTap }))
}

export function resetMirrorAxis(): void {
  mirrorAxisProvider.setState(middle)
}

export function resetMirrors(): void {
  resetMirrorAxis()
  mirrorDirectionsProvider.setState(new Set(), true)
  mirrorModesProvider.setState(new Set(), true)
}

/** Triangles and squares have other mirror modes than plain grids. */
stitchStyleProvider.subscribe((style, before) => {
  if (isShapedStyle(style) !== isShapedStyle(before)) resetMirrors()
})

const isShapedStyle = (style: StitchStyle) => style === 'triangle' || style === 'warpedSquare'
