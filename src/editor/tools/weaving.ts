import { tutorialModeProvider } from '../state/tutorial-mode'
import type { Tool } from './tool'

/** Ignores taps, because the design must not change during guided weaving. */
export const weaving: Tool = {
  isOn: () => tutorialModeProvider.getState().isActive,
  turnOff: () => {},
  needs: [],
  tap: () => {},
}
