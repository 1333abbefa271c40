import { resetColorOrder } from '../../colour/colour-order'
import { customColorsProvider, paletteProvider } from '../../colour/palette/palette-state'
import { clipboardContentState } from '../state/clipboard-content'
import { gridProvider } from '../state/grid-store'
import { cancelRecording } from '../state/instruction-recording'
import { resetMirrors } from '../state/mirror-state'
import { currentDesignProvider, leaveOpenDesign } from '../state/open-design'
import { resetRepeatTool } from '../state/repeat-tool'
import { clearSelection } from '../state/selection-store'
import { restoreStitch, stitchOf } from '../state/stitch-state'
import { tracingImageProvider } from '../state/tracing-image'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { closeScratch } from './scratch-pane'

/**
 * Resets the editor after the user has changed. The open work is stored in the previous user's session and restored
 * when they return.
 */
export async function forgetOpenWork(): Promise<void> {
  // The weaving progress has been stored already, and another window may have a newer one.
  tutorialModeProvider.setState({ isActive: false })
  await leaveOpenDesign()
  clearSelection()
  resetMirrors()
  resetRepeatTool()
  cancelRecording()
  currentDesignProvider.setState(null, true)
  restoreStitch(stitchOf('loom', null))
  resetColorOrder()
  paletteProvider.setState(paletteProvider.getInitialState(), true)
  customColorsProvider.setState(customColorsProvider.getInitialState(), true)
  clipboardContentState.setState(null, true)
  tracingImageProvider.setState(tracingImageProvider.getInitialState(), true)
  closeScratch()
  // Must be last, because the changes above would count as work.
  gridProvider.setState(gridProvider.getInitialState(), true)
}
