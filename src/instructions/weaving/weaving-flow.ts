/*
 * Leads the user into guided weaving and out of it again. Starting deals first with unsaved beads
 * and then with saved progress, and the session begins only after both, so cancelling a question
 * means that no weaving starts. The questions come through a WeavingHost, which keeps dialogs out
 * of this flow.
 */
import { usedGridColours } from '../../colour/used-colours'
import { gridDividersShown } from '../../editor/state/display-switches'
import { openGrid } from '../../editor/state/grid-store'
import { currentDesignProvider } from '../../editor/state/open-design'
import { setSelectMode } from '../../editor/state/tool-modes'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { hasUnsavedBeads } from '../../editor/state/unsaved-work'
import { writeCurrentWork } from '../../editor/state/working-state'
import { closeActiveToolbar } from '../../editor/tools/tools'
import { translateKey } from '../../ui/language/language'
import { showMessage } from '../../ui/messages/messages'
import { deleteProgress } from './weaving-progress'
import {
  type StepToResume,
  startTutorialWithDesign,
  stepToResume,
  stopGuidedWeaving,
} from './weaving-session'

/** The questions that are asked when weaving starts or stops. Undefined means that the user cancelled. */
export interface WeavingHost {
  askUnsavedChanges(): Promise<'continue' | 'save' | undefined>
  /** True to resume, false to start over. */
  askResume(designName: string, step: StepToResume): Promise<boolean | undefined>
  /** True to save the progress. */
  askStop(): Promise<boolean | undefined>
  openSaveDialog(): Promise<void>
  offerStepStyles(): Promise<void>
  closeScratch(): void
}

export async function startGuidedWeavingFromEditor(host: WeavingHost): Promise<void> {
  closeActiveToolbar()
  // Comes before the questions, because a piece without beads has nothing to save or resume.
  if (usedGridColours(openGrid()).length === 0) return showMessage(translateKey('tutorial.nothing_to_weave'))
  if (hasUnsavedBeads()) {
    const answer = await host.askUnsavedChanges()
    if (answer === 'save') await host.openSaveDialog()
    // Choosing to save also ends here, so weaving has to be started again after the save dialog.
    if (answer !== 'continue') return
  }
  setSelectMode(false)

  const design = currentDesignProvider.getState()
  const id = design?.id ?? null
  const step = stepToResume(id)
  // Without a step to resume this is false rather than undefined, which is kept for a cancelled
  // question.
  const resumes = step ? await host.askResume(design?.name || 'Untitled', step) : false
  if (resumes === undefined) return
  host.closeScratch()
  // Only a declined resume forces a restart. When no step was found, the session may still take
  // reading options from a record whose beads have changed.
  startTutorialWithDesign(id, { forceRestart: step !== null && !resumes, resumeSavedStepStyle: resumes })
  if (!resumes) await host.offerStepStyles()
}

export async function stopGuidedWeavingFromEditor(host: WeavingHost): Promise<void> {
  const savesProgress = await host.askStop()
  if (savesProgress === undefined) return
  stopGuidedWeaving({ savesProgress })
  void writeCurrentWork()
  gridDividersShown.setState(false)
  setSelectMode(false)
}

/** Ends weaving after the last step and deletes the progress, so that the next time starts with the first step. */
export async function finishTutorialOnly(): Promise<void> {
  // Must be read before stopGuidedWeaving, which sets the id to null. Read afterwards, it would
  // delete the progress of unsaved work instead of this design's.
  const { currentDesignId } = tutorialModeProvider.getState()
  stopGuidedWeaving()
  gridDividersShown.setState(false)
  await deleteProgress(currentDesignId)
}
