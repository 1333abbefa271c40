/*
 * Shows the controls for recording custom reading steps and ends a recording in one of three ways:
 * discard, delete or save. The bar itself keeps no state, but draws the current step from
 * `recordingProvider` and passes clicks on to the functions of that store. Discarding and deleting
 * ask for confirmation first, and saving asks if beads are left out. Deleting and saving both go
 * through `saveCustomInstructions`, which receives null for a deletion.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import ArrowForward from '@mui/icons-material/ArrowForward'
import Check from '@mui/icons-material/Check'
import Close from '@mui/icons-material/Close'
import DeleteOutline from '@mui/icons-material/DeleteOutlined'
import Label from '@mui/icons-material/LabelOutlined'
import Redo from '@mui/icons-material/Redo'
import Undo from '@mui/icons-material/Undo'
import { saveCustomInstructions } from '../../../instructions/weaving/save-instructions'
import { IconPress } from '../../../ui/controls/icon-press'
import { classes, Press } from '../../../ui/controls/press'
import { translateKey } from '../../../ui/language/language'
import { confirm } from '../../../ui/messages/confirm'
import { showSuccessMessage } from '../../../ui/messages/messages'
import { useStore } from '../../../ui/use-store'
import {
  cancelRecording,
  finishRecording,
  nextStep,
  previousStep,
  recordedCoverage,
  recordingProvider,
  redoBead,
  toggleStepDirection,
  undoBead,
} from '../../state/instruction-recording'
import styles from './instruction-recording-bar.module.css'
import { askStepLabel } from './step-label-dialog'

/**
 * Records the user's own reading steps. They tap the beads in weaving order and can set a name and direction per step.
 */
export function InstructionRecordingBar() {
  // `currentStepIndex` counts from 0 and the counter adds 1, so index 0 of three steps is shown as
  // "Step 1 / 3".
  const { steps, currentStepIndex, redoStack } = useStore(recordingProvider)
  // If there is no step at this index, the defaults stand in for an empty one: 0 beads, no label,
  // left to right. Undo is then disabled instead of the bar failing on a missing step.
  const { indices = [], label = null, rtl = false } = steps[currentStepIndex] ?? {}
  return (
    <div className={styles.bar}>
      <div className={styles.row}>
        <IconPress
          icon={<ArrowBack />}
          label={translateKey('instruction_recording.previous')}
          disabled={currentStepIndex === 0}
          onClick={previousStep}
        />
        <span className={styles.counter} aria-live="polite">
          Step {currentStepIndex + 1} / {steps.length} <small>({indices.length} beads)</small>
        </span>
        <IconPress
          icon={<ArrowForward />}
          label={translateKey('instruction_recording.next')}
          onClick={nextStep}
        />
      </div>
      <div className={styles.row}>
        <IconPress
          icon={<Undo />}
          label={translateKey('instruction_recording.undo')}
          disabled={indices.length === 0}
          onClick={undoBead}
        />
        <IconPress
          icon={<Redo />}
          label={translateKey('instruction_recording.redo')}
          disabled={redoStack.length === 0}
          onClick={redoBead}
        />
        <Press
          className={classes(styles.named, label && styles.on)}
          aria-label="Set row label"
          hint="Set row label"
          onClick={() => askStepLabel(label ?? '')}
        >
          <Label />
          {label && <b>{label}</b>}
        </Press>
        <Press
          className={styles.named}
          dir="ltr"
          hint={rtl ? 'Right → Left' : 'Left → Right'}
          onClick={toggleStepDirection}
        >
          {rtl ? <ArrowBack /> : <ArrowForward />}
          {rtl ? 'R→L' : 'L→R'}
        </Press>
        <IconPress
          icon={<Close />}
          label={translateKey('instruction_recording.cancel')}
          className={styles.red}
          onClick={discardRecording}
        />
        <IconPress
          icon={<DeleteOutline />}
          label={translateKey('instruction_recording.delete')}
          className={styles.orange}
          onClick={deleteInstructions}
        />
        <IconPress
          icon={<Check />}
          label={translateKey('instruction_recording.save')}
          className={styles.green}
          onClick={save}
        />
      </div>
    </div>
  )
}

/** Discards the recorded steps if the user confirms it. */
export async function discardRecording(): Promise<void> {
  // Waits for the answer before anything is touched. The recording remains as it is if the user
  // keeps it.
  const agreed = await confirm({
    title: 'Cancel Recording?',
    text: 'All recorded steps will be discarded.',
    action: 'Discard',
    cancel: 'Keep Recording',
    danger: true,
  })
  if (agreed) cancelRecording()
}

/**
 * Removes the stored instructions and also ends the current recording, unlike `discardRecording`,
 * which leaves stored instructions alone.
 */
async function deleteInstructions() {
  const agreed = await confirm({
    title: 'Delete Custom Instructions?',
    text: 'This will permanently remove all custom instructions from this design.\n\nTutorial mode will generate automatic steps instead.',
    action: 'Delete',
    cancel: 'Keep',
    danger: true,
  })
  if (!agreed) return
  // Runs before the save, so the recording is already gone while the deletion is being stored, and
  // stays gone if storing fails.
  cancelRecording()
  await saveCustomInstructions(null)
  // Reached only once the save has completed. A rejected promise leaves the function before this
  // message.
  showSuccessMessage('Custom instructions deleted')
}

/**
 * Stores the recorded steps. The recording is finished only after the user has accepted a possible
 * gap in the coverage, so "Continue Editing" returns to it unchanged.
 */
async function save() {
  const { covered, total } = recordedCoverage()
  // With 90 of 100 beads covered, the dialog reports 10 missing ones. With 0 of 0, the comparison
  // holds and no question is asked.
  const isWhole = covered >= total
  const agreed =
    isWhole ||
    (await confirm({
      title: 'Incomplete Coverage',
      text: `${covered} of ${total} beads are covered.\n${total - covered} beads are not included in any step.\n\nDo you want to save anyway?`,
      action: 'Save Anyway',
      cancel: 'Continue Editing',
    }))
  // The order of the operands matters: `finishRecording` is not called if the user declined. A
  // falsy result of it also ends the function below, so nothing is stored and no success is
  // reported.
  const instructions = agreed && finishRecording()
  if (!instructions) return
  await saveCustomInstructions(instructions)
  showSuccessMessage(`Instructions saved (${instructions.steps.length} steps)`)
}
