import { createStore } from '../../basics/store'
import { withRowsRepeated } from '../operations/repeat-rows'
import { runEdit } from './edit-pipeline'

/** The state of the tool that repeats some rows down to the end of the grid. */
interface RepeatTool {
  readonly repeatSelecting: boolean
  /** The first of the two touched rows. */
  readonly repeatStartRow: number | null
}

const idle: RepeatTool = { repeatSelecting: false, repeatStartRow: null }

export const repeatToolProvider = createStore<RepeatTool>(idle)

export function toggleRepeatTool(): void {
  repeatToolProvider.setState(({ repeatSelecting }) => ({ ...idle, repeatSelecting: !repeatSelecting }))
}

export function resetRepeatTool(): void {
  repeatToolProvider.setState(idle)
}

/** The first touch chooses the start of the pattern, the second its end. Touching the same row twice cancels. */
export function selectRepeatRow(row: number): 'needsLastRow' | 'applied' | 'cancelled' {
  const { repeatStartRow: start } = repeatToolProvider.getState()
  if (start === null) {
    repeatToolProvider.setState({ repeatStartRow: row })
    return 'needsLastRow'
  }
  resetRepeatTool()
  if (row === start) return 'cancelled'
  runEdit('repeatRows', (grid) => withRowsRepeated(grid, Math.min(row, start), Math.max(row, start)))
  return 'applied'
}
