import { gridDividersShown } from '../../editor/state/display-switches'
import { currentDesignProvider } from '../../editor/state/open-design'
import { setSelectMode } from '../../editor/state/tool-modes'
import { tutorialModeProvider } from '../../editor/state/tutorial-mode'
import { hasUnsavedBeads } from '../../editor/state/unsaved-work'
import { writeCurrentWork } from '../../editor/state/working-state'
import { closeActiveToolbar } from '../../editor/tools/tools'
import { deleteProgress } from './weaving-progress'
import {
  type StepToResume,
  startTutorialWithDesign,
  stepToResume,
  stopGuidedWeaving,
} from './weaving-session'

/** The questions that are asked on the way in and out. Undefined: the user turned back. */
export interface WeavingHost {
  askUnsavedChanges(): Promise<'continue' | 'save' | undefined>
  /** True to go on, false to start over. */
  askResume(designName: string, step: StepToResume): Promise<boolean | undefined>
  /** Whether the progress is saved. */
  askStop(): Promise<boolean | undefined>
  openSaveDialog(): Promise<void>
  offerStepStyles(): Promise<void>
  closeScratch(): void
}

export async function startGuidedWeavingFromEditor(host: WeavingHost): Promise<void> {
  closeActiveToolbar()
  if (hasUnsavedBeads()) {
    const answer = await host.askUnsavedChanges()
    if (answer === 'save') await host.openSaveDialog()
    if (answer !== 'continue') return
  }
  setSelectMode(false)

  const design = currentDesignProvider.getState()
  const id = design?.id ?? null
  const step = stepToResume(id)
  const resumes = step ? await host.askResume(design?.name || 'Untitled', step) : false
  if (resumes === undefined) return
  host.closeScratch()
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

/** After the last step: the next time begins with the first. */
export async function finishTutorialOnly(): Promise<void> {
  const { currentDesignId } = tutorialModeProvider.getState()
  stopGuidedWeaving()
  gridDividersShown.setState(false)
  await deleteProgress(currentDesignId)
}
