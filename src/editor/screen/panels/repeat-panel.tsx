import { useStore } from '../../../ui/use-store'
import { repeatToolProvider, resetRepeatTool } from '../../state/repeat-tool'
import { InstructionBar } from './instruction-bar'

/** Asks for the first and the last row of the pattern that is to fill the rest of the grid. */
export function RepeatPanel() {
  const hasFirst = useStore(repeatToolProvider, ({ repeatStartRow }) => repeatStartRow !== null)
  return (
    <InstructionBar
      text={hasFirst ? 'Now select the last row of the pattern' : 'Select first row of the pattern to repeat'}
      onCancel={resetRepeatTool}
    />
  )
}
