import { isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { paletteProvider, setCurrentColour } from '../../colour/palette/palette-state'
import { usedGridColours } from '../../colour/used-colours'
import { takeNewerCopy } from '../../library/newer-copy'
import { logError } from '../../platform/log'
import { translateKey } from '../../ui/language/language'
import { showErrorMessage, showMessage } from '../../ui/messages/messages'
import { goHomeReplacing } from '../../ui/navigation'
import { readsTrueColours } from '../../ui/pictures/canvas'
import { restoreScratchSession } from '../scratch/scratch-session'
import { gridProvider, openGrid } from '../state/grid-store'
import { gridGenerationProvider } from '../state/open-design'
import { hasUnsavedWork } from '../state/unsaved-work'
import { hasOpenWork, restoreEditorWorkingState } from '../state/working-state'
import { showWholePiece } from '../view/opening-view'

/**
 * Shows the design that the address names, unless the user would rather keep unsaved beads. Else the editor comes
 * back as it was left, within a visit untouched.
 */
export async function openEditor(
  query: URLSearchParams,
  confirmOtherDesign: () => Promise<boolean>,
): Promise<void> {
  const designId = query.get('loadDesignId')
  if (designId && (!hasUnsavedWork() || (await confirmOtherDesign()))) await openDesignById(designId)
  if (!hasOpenWork()) await restoreWork()
  await takeNewerCopy()
  restoreScratchSession()
  // The address has said its word: a reload shall not say it again.
  if (query.size > 0) goHomeReplacing()
}

/** Whoever was weaving goes on with the same bead. */
async function restoreWork(): Promise<void> {
  const work = await restoreEditorWorkingState()
  if (!work?.tutorial.isActive) return
  const { startTutorialWithDesign } = await import('../../instructions/weaving/weaving-session')
  startTutorialWithDesign(work.designId, { resumeSavedStepStyle: true })
}

async function openDesignById(id: string): Promise<void> {
  const failed = 'Failed to load design: '
  try {
    const { loadDesignById } = await import('../../library/load-design-into-editor')
    if (!(await loadDesignById(id))) showErrorMessage(`${failed}Design not found`)
  } catch (error) {
    logError(failed, error)
    showErrorMessage(failed + (error instanceof Error ? error.message : error))
  }
}

/** Beads are painted once and copied, which takes a look at their pixels. */
export function tellOfHiddenColours(): void {
  if (!readsTrueColours()) showMessage(translateKey('canvas.colours_hidden'), { seconds: 15 })
}

/** Makes each design that comes in ready to be worked on. The answer ends it. */
export function welcomeDesigns(): () => void {
  const welcome = () => {
    // A design that was worked on stays as the user has moved it.
    if (gridProvider.getState().history.undo.length > 0) return
    showWholePiece()
    takeFirstColour()
  }
  welcome()
  return gridGenerationProvider.subscribe(() => requestAnimationFrame(welcome))
}

/** On a blank grid, the first touch shall be seen: nobody begins with the eraser. */
function takeFirstColour(): void {
  const { colours, current } = paletteProvider.getState()
  const isBlank = usedGridColours(openGrid()).every((colour) => colour === opaqueWhite)
  const first = colours.find((colour) => !isEmptyBeadColor(colour))
  if (isBlank && isEmptyBeadColor(current) && first !== undefined) setCurrentColour(first)
}
