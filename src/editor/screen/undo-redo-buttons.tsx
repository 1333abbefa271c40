/*
 * Renders the undo and redo buttons, each disabled while its own list in the grid history is
 * empty.
 */
import Redo from '@mui/icons-material/Redo'
import Undo from '@mui/icons-material/Undo'
import { ToolButton } from '../../ui/controls/tool-button'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { gridProvider } from '../state/grid-store'
import { redo, undo } from '../state/undo-steps'

export function UndoRedoButtons() {
  // Both values follow the grid store, so the first edit enables Undo without any call from the
  // editing code.
  const canUndo = useStore(gridProvider, ({ history }) => history.undo.length > 0)
  const canRedo = useStore(gridProvider, ({ history }) => history.redo.length > 0)
  return (
    <>
      <ToolButton icon={<Undo />} tooltip={translateKey('toolbar.undo')} disabled={!canUndo} onClick={undo} />
      <ToolButton icon={<Redo />} tooltip={translateKey('toolbar.redo')} disabled={!canRedo} onClick={redo} />
    </>
  )
}
