import type { CellReference } from '../../basics/grid'
import type { Point, Rect } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { CellMask } from '../../stitch/cell-mask'
import { onGridChanged, openGridSize } from './grid-store'

/** The selection in the open grid, and the gesture that creates or moves it. */
export interface SelectionState {
  /** The rectangle that is being drawn, in the unrotated grid. */
  readonly selectionRect: Rect | null
  readonly selectedCells: CellMask
  readonly isMoving: boolean
  readonly isSelecting: boolean
  /** The screen position where the move began, and its distance so far. */
  readonly moveStart: Point | null
  readonly moveOffset: Point | null
  /** The cell where the selection gesture began, and the current one. */
  readonly anchorCell: CellReference | null
  readonly currentCell: CellReference | null
  /** The freehand line that is being drawn. */
  readonly lassoPoints: readonly Point[]
}

const noSelection: SelectionState = {
  selectionRect: null,
  selectedCells: new CellMask(0, 0),
  isMoving: false,
  isSelecting: false,
  moveStart: null,
  moveOffset: null,
  anchorCell: null,
  currentCell: null,
  lassoPoints: [],
}

export const mainSelection = createStore<SelectionState>(noSelection)

export function clearSelection(): void {
  mainSelection.setState(noSelection)
}

export function startRectSelection(cell: CellReference | null): void {
  mainSelection.setState({ ...noSelection, isSelecting: true, anchorCell: cell, currentCell: cell })
}

export function startLassoSelection(cell: CellReference | null, point: Point): void {
  startRectSelection(cell)
  mainSelection.setState({ lassoPoints: [point] })
}

export function updateRectSelection(currentCell: CellReference | null, selectionRect: Rect): void {
  if (mainSelection.getState().isSelecting) mainSelection.setState({ currentCell, selectionRect })
}

export function updateLassoSelection(currentCell: CellReference | null, lassoPoints: readonly Point[]): void {
  if (mainSelection.getState().isSelecting) mainSelection.setState({ currentCell, lassoPoints })
}

export function finalizeSelection(selectedCells: CellMask): void {
  if (mainSelection.getState().isSelecting) mainSelection.setState({ ...noSelection, selectedCells })
}

export function startMove(moveStart: Point): void {
  const { selectedCells } = mainSelection.getState()
  if (selectedCells.size === 0) return
  mainSelection.setState({
    ...noSelection,
    selectedCells,
    isMoving: true,
    moveStart,
    moveOffset: { x: 0, y: 0 },
  })
}

export function updateMove({ x, y }: Point): void {
  const { isMoving, moveStart } = mainSelection.getState()
  if (isMoving && moveStart)
    mainSelection.setState({ moveOffset: { x: x - moveStart.x, y: y - moveStart.y } })
}

/** Ends a move without changing the selection. */
export function endMove(): void {
  mainSelection.setState({ isMoving: false, moveStart: null, moveOffset: null })
}

/** After a change of size, the selection would contain other beads. */
onGridChanged(() => {
  const { selectedCells } = mainSelection.getState()
  const { rows, columns } = openGridSize()
  const isOfOpenGrid = selectedCells.rows === rows && selectedCells.columns === columns
  if (selectedCells.size > 0 && !isOfOpenGrid) clearSelection()
})
