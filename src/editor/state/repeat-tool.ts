import { createStore } from '../../basics/store'
import { withRowsRepeated } from '../operations/repeat-rows'
import { runEdit } from './edit-pipeline'

/** The tool that repeats some rows down to the end of the grid. */
interface RepeatTool {
  readonly repeatSelecting: boolean
  /** The first of the two rows that the user touches. */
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

/** The first touch begins the pattern and the second ends it. The same row twice calls it off. */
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
