import { passLoginGate } from '../../account/sign_in/login-gate'
import { hideScratchPane } from '../../editor/scratch/scratch-pane'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { choose } from '../../ui/messages/choose'
import { offersStepStyles, openStepStyles } from './step-style-dialog'
import { startGuidedWeavingFromEditor, stopGuidedWeavingFromEditor, type WeavingHost } from './weaving-flow'
import type { TutorialProgress } from './weaving-progress'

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
  askResume: (designName, progress) =>
    choose({
      title: fillPlaceholders(translateKey('tutorial.resume_dialog.title_template'), {
        designName: isolatedName(designName),
      }),
      text: savedPlace(progress),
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
  openSaveDialog: async () => {
    const { openSaveDesignDialog } = await import('../../library/saving/save-design-dialog')
    await openSaveDesignDialog()
  },
  offerStepStyles: async () => {
    if (offersStepStyles()) await openStepStyles()
  },
  closeScratch: hideScratchPane,
}

/** Triangles and squares grow in rings: they have no rows to speak of. */
function savedPlace({ currentRow, currentStepIndex }: TutorialProgress): string {
  if (currentRow < 0) return `Step ${currentStepIndex + 1}`
  const key = currentStepIndex < 0 ? 'message_template' : 'message_template_with_step'
  return fillPlaceholders(translateKey(`tutorial.resume_dialog.${key}`), {
    rowNumber: currentRow + 1,
    stepNumber: currentStepIndex + 1,
  })
}

/** The weaving button of the editor: in, and out again. */
export async function toggleGuidedWeaving(): Promise<void> {
  if (tutorialModeProvider.getState().isActive) await stopGuidedWeavingFromEditor(host)
  else if (passLoginGate()) await startGuidedWeavingFromEditor(host)
}
