/*
 * Turns the state of the grid into sets of tools that the buttons merely draw. A tool without a
 * handler is a disabled one. The hooks subscribe to the stores, so the sets are built again when
 * the stitch, the grid or the pending operation changes. Edge and shift tools act at once, while
 * tap tools switch an operation that waits for a place on the grid.
 */
import { translateKey } from '../../../ui/language/language'
import { showMessage } from '../../../ui/messages/messages'
import { useStore } from '../../../ui/use-store'
import {
  addColumnLeft,
  addColumnRight,
  addRowBottom,
  addRowTop,
  canAddLines,
  canRemoveLines,
  continuousColumnsProvider,
  continuousRowsProvider,
  removeColumnLeft,
  removeColumnRight,
  removeRowBottom,
  removeRowTop,
  shiftDown,
  shiftLeft,
  shiftRight,
  shiftUp,
} from '../../state/grid-controls'
import { gridProvider } from '../../state/grid-store'
import { toggleLocationOperation } from '../../state/location-operation'
import { staggerLayoutProvider, stitchStyleProvider } from '../../state/stitch-state'
import { type GridLocationOperation, gridLocationOperationProvider } from '../../state/tool-modes'

/** A button that changes the shape of the grid. It is disabled without `onTap`. */
export interface GridTool {
  readonly label: string
  readonly onTap?: () => unknown
  /** Only for toggle buttons. */
  readonly active?: boolean
}

/** One tool for each edge of the grid. `rows` and `columns` are for tools that do not belong to an edge. */
export interface GridTools {
  readonly rows?: GridTool
  readonly columns?: GridTool
  readonly top: GridTool
  readonly bottom: GridTool
  readonly left: GridTool
  readonly right: GridTool
}

/** Whether the rows, columns and beads of the open piece can be changed. */
export function useFreeEdges(): boolean {
  // The two values are not used. The calls subscribe the component, because `canAddLines` is a
  // plain function and would not be asked again by itself when the style or the stagger changes.
  useStore(stitchStyleProvider)
  useStore(staggerLayoutProvider)
  return canAddLines()
}

export function useAddTools(): GridTools {
  const isFree = useFreeEdges()
  const atTap = useTapTools()
  return {
    rows: atTap('insertRow', translateKey('grid_controls.insert_row_at_tap'), isFree),
    columns: atTap('insertColumn', translateKey('grid_controls.insert_column_at_tap'), isFree),
    top: atEdge(addRowTop, translateKey('grid_controls.add_row_top'), isFree),
    bottom: atEdge(addRowBottom, translateKey('grid_controls.add_row_bottom'), isFree),
    left: atEdge(addColumnLeft, translateKey('grid_controls.add_column_left'), isFree),
    right: atEdge(addColumnRight, translateKey('grid_controls.add_column_right'), isFree),
  }
}

export function useRemoveTools(): GridTools {
  // Called for its subscriptions alone. Whether lines can be removed is decided separately for
  // rows and columns below.
  useFreeEdges()
  // The selector ignores the state it is given and asks `canRemoveLines`, so the answer is worked
  // out again when the grid changes.
  const hasRows = useStore(gridProvider, () => canRemoveLines('rows'))
  const hasColumns = useStore(gridProvider, () => canRemoveLines('columns'))
  const atTap = useTapTools()
  return {
    rows: atTap('removeRow', translateKey('grid_controls.remove_row_at_tap'), hasRows),
    columns: atTap('removeColumn', translateKey('grid_controls.remove_column_at_tap'), hasColumns),
    top: atEdge(removeRowTop, translateKey('grid_controls.remove_row_top'), hasRows),
    bottom: atEdge(removeRowBottom, translateKey('grid_controls.remove_row_bottom'), hasRows),
    left: atEdge(removeColumnLeft, translateKey('grid_controls.remove_column_left'), hasColumns),
    right: atEdge(removeColumnRight, translateKey('grid_controls.remove_column_right'), hasColumns),
  }
}

/**
 * These tools have no check for free edges and always carry a handler, so they stay enabled when
 * adding and removing are not allowed.
 */
export function useShiftTools(): GridTools {
  const wrapsRows = useStore(continuousRowsProvider)
  const wrapsColumns = useStore(continuousColumnsProvider)
  return {
    rows: {
      label: translateKey('grid_controls.continuous_rows'),
      active: wrapsRows,
      // Stores the opposite of the value from this render. The subscription above then renders the
      // button with its new `active` state.
      onTap: () => continuousRowsProvider.setState(!wrapsRows, true),
    },
    columns: {
      label: translateKey('grid_controls.continuous_columns'),
      active: wrapsColumns,
      onTap: () => continuousColumnsProvider.setState(!wrapsColumns, true),
    },
    top: { label: translateKey('grid_controls.shift_up'), onTap: shiftUp },
    bottom: { label: translateKey('grid_controls.shift_down'), onTap: shiftDown },
    left: { label: translateKey('grid_controls.shift_left'), onTap: shiftLeft },
    right: { label: translateKey('grid_controls.shift_right'), onTap: shiftRight },
  }
}

function useTapTools() {
  // There is one pending operation for all tap tools, so at most one of them is active. While
  // 'insertRow' is pending, the tools for 'insertColumn', 'removeRow' and 'removeColumn' are not.
  const pending = useStore(gridLocationOperationProvider)
  // This is a plain function and not a hook, so callers can use it once for each tool after the
  // single subscription above.
  return (operation: GridLocationOperation, label: string, isAllowed: boolean): GridTool => ({
    label,
    active: pending === operation,
    onTap: isAllowed ? () => toggleLocationOperation(operation) : undefined,
  })
}

function atEdge(change: () => boolean, label: string, isAllowed: boolean): GridTool {
  // `isAllowed` is judged at rendering, but `change` may still return false at the tap. The user
  // then sees a message for two seconds, because otherwise the button would seem to do nothing.
  const run = () => {
    if (!change()) showMessage(translateKey('grid_controls.location_operation_failed'), { seconds: 2 })
  }
  return { label, onTap: isAllowed ? run : undefined }
}
