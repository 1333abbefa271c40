/*
 * Connects the weaving flow to real dialogs and editor panes, and offers one toggle that starts or
 * stops it. The flow calls back into the host object for its questions, so the order of the
 * questions is set there and only their wording here.
 */
import { passLoginGate } from '../../account/sign-in/login-gate'
import { hideScratchPane } from '../../editor/scratch/scratch-pane'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { choose } from '../../ui/messages/choose'
import { offersStepStyles, openStepStyles } from './step-style-dialog'
import { startGuidedWeavingFromEditor, stopGuidedWeavingFromEditor, type WeavingHost } from './weaving-flow'
import type { StepToResume } from './weaving-session'

const host: WeavingHost = {
  askUnsavedChanges: () =>
    choose({
      title: translateKey('tutorial.start_dialog.unsaved_changes_title'),
      text: translateKey('tutorial.start_dialog.unsaved_changes_message'),
      choices: [
        { answer: 'save', label: translateKey('tutorial.start_dialog.save_design') },
        { answer: 'continue', label: translateKey('tutorial.start_dialog.continue_without_saving') },
      ],
    }),
  askResume: (designName, step) =>
    choose({
      title: fillPlaceholders(translateKey('tutorial.resume_dialog.title_template'), {
        designName: isolatedName(designName),
      }),
      text: resumeText(step),
      choices: [
        { answer: true, label: translateKey('tutorial.resume_dialog.resume') },
        { answer: false, label: translateKey('tutorial.resume_dialog.start_over') },
      ],
    }),
  askStop: () =>
    choose({
      title: translateKey('tutorial.stop_dialog.title'),
      text: translateKey('tutorial.stop_dialog.message'),
      choices: [
        { answer: true, label: translateKey('tutorial.stop_dialog.save_and_stop') },
        { answer: false, label: translateKey('tutorial.stop_dialog.stop_without_saving') },
      ],
    }),
  // Resolves without telling whether the design was saved. The flow does not need to know, because
  // it ends after this dialog either way.
  openSaveDialog: async () => {
    // Imported on demand, so loading this module does not pull in the save dialog.
    const { openSaveDesignDialog } = await import('../../library/saving/save-design-dialog')
    await openSaveDesignDialog()
  },
  offerStepStyles: async () => {
    if (offersStepStyles()) await openStepStyles()
  },
  closeScratch: hideScratchPane,
}

/** Names the step by the label on its card, because row numbers differ from step numbers. */
function resumeText({ index, label }: StepToResume): string {
  // The index counts from 0, while the weaver counts from 1.
  const stepNumber = index + 1
  const key = 'tutorial.resume_dialog.message_template_with_step'
  // A label that already is the step number is used alone. At index 5, "Step 6" stays as it is,
  // while "R7" goes into the template together with step number 6.
  return label === `Step ${stepNumber}`
    ? label
    : fillPlaceholders(translateKey(key), { rowNumber: isolatedName(label.trim()), stepNumber })
}

/** Starts guided weaving, or stops it when it is active. */
export async function toggleGuidedWeaving(): Promise<void> {
  // Stopping is checked first and skips the login gate, so weaving that is under way can be ended
  // whatever the gate would answer.
  if (tutorialModeProvider.getState().isActive) await stopGuidedWeavingFromEditor(host)
  else if (passLoginGate()) await startGuidedWeavingFromEditor(host)
}
