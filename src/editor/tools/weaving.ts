import { tutorialModeProvider } from '../state/tutorial-mode'
import type { Tool } from './tool'

/** While the piece is woven, the design stays as it is. */
export const weaving: Tool = {
  isOn: () => tutorialModeProvider.getState().isActive,
  putAway: () => {},
  needs: [],
  tap: () => {},
}
