import { addBeadToCurrentStep, pauseRecording, recordingProvider } from '../state/instruction-recording'
import { onCell, type Tool } from './tool'

/** Records the order in which beads are touched as reading instructions. */
export const instructionRecording: Tool = {
  isOn: () => recordingProvider.getState().isRecording,
  turnOff: pauseRecording,
  needs: ['panel', 'touch'],
  tap: onCell(addBeadToCurrentStep),
}
