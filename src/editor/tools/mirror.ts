/*
 * Splits mirroring into a panel and a child tool that is on while the mirror state awaits a tap.
 * That tap hands the row and column of the touched cell to the mirror state and then shows a
 * success message.
 */
import { translateKey } from '../../ui/language/language'
import { showSuccessMessage } from '../../ui/messages/messages'
import { mirrorAxisProvider, setMirrorAxis } from '../state/mirror-state'
import { mirrorToolbarOpenProvider } from '../state/tool-modes'
import { onCell, type Tool } from './tool'

export const mirror: Tool = {
  isOn: mirrorToolbarOpenProvider.getState,
  turnOff: () => mirrorToolbarOpenProvider.setState(false),
  needs: ['panel'],
}

/** Puts the mirror axes on the touched bead. */
export const mirrorAxis: Tool = {
  isOn: () => mirrorAxisProvider.getState().awaitsTap,
  turnOff: () => mirrorAxisProvider.setState({ awaitsTap: false }),
  needs: ['touch'],
  parent: 'mirror',
  tap: onCell(({ row, column }) => {
    setMirrorAxis(row, column)
    showSuccessMessage(translateKey('mirror.axis_set'))
  }),
}
