import { addBeadToCurrentStep, pauseRecording, recordingProvider } from '../state/instruction-recording'
import { onCell, type Tool } from './tool'

/** Beads are touched in the order in which they are woven. */
export const instructionRecording: Tool = {
  isOn: () => recordingProvider.getState().isRecording,
  putAway: pauseRecording,
  needs: ['panel', 'touch'],
  tap: onCell(addBeadToCurrentStep),
}
