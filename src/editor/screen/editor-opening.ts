import { restoreScratchSession } from '../scratch/scratch-session'
import { gridProvider } from '../state/grid-store'
import { gridGenerationProvider } from '../state/open-design'
import { hasOpenWork, restoreEditorWorkingState } from '../state/working-state'
import { openCanvas } from '../view/open-canvas'
import { applyOpeningZoom } from '../view/view-transform'

/** Brings the editor back as it was left. Within one visit it never went away, and keeps its undo steps. */
export async function openEditor(): Promise<void> {
  if (hasOpenWork()) return
  await restoreEditorWorkingState()
  restoreScratchSession()
}

/** Shows each design that comes in as far as the view has room. The answer ends it. */
export function welcomeDesigns(view: HTMLElement): () => void {
  const show = () => {
    // A design that was worked on stays where the user has moved it.
    if (gridProvider.getState().history.undo.length > 0) return
    applyOpeningZoom(openCanvas().shownSize, { width: view.clientWidth, height: view.clientHeight })
  }
  show()
  return gridGenerationProvider.subscribe(() => requestAnimationFrame(show))
}
