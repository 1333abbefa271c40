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

/** Leaves the editor as nobody has used it yet. What was open comes back from its session to whoever made it. */
export async function forgetOpenWork(): Promise<void> {
  // The place of a weaver is stored by now, and perhaps older than the one of another window.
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
  // Last, for all that changes before it would count as work.
  gridProvider.setState(gridProvider.getInitialState(), true)
}
