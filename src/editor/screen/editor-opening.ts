import { isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { paletteProvider, setCurrentColour } from '../../colour/palette/palette-state'
import { usedGridColours } from '../../colour/used-colours'
import { openNewerCopy } from '../../library/newer-copy'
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
 * Opens the design in the address, unless the user prefers to keep unsaved beads. If the editor then holds no work,
 * restores the last session.
 */
export async function openEditor(
  query: URLSearchParams,
  confirmOtherDesign: () => Promise<boolean>,
): Promise<void> {
  const designId = query.get('loadDesignId')
  if (designId && (!hasUnsavedWork() || (await confirmOtherDesign()))) await openDesignById(designId)
  if (!hasOpenWork()) await restoreWork()
  await openNewerCopy()
  restoreScratchSession()
  // Removes the query, so that a reload does not open the design again.
  if (query.size > 0) goHomeReplacing()
}

/** Restores the last session. Guided weaving continues at the same bead. */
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

/** Warns when the browser adds noise to canvas pixels, because beads are painted once and then copied as pixels. */
export function warnOfAlteredColours(): void {
  if (!readsTrueColours()) showMessage(translateKey('canvas.colours_hidden'), { seconds: 15 })
}

/**
 * Prepares each design that is opened, by fitting the view and selecting a colour. Returns the function that stops it.
 */
export function prepareOpenedDesigns(): () => void {
  const prepare = () => {
    // A design with edits keeps its view.
    if (gridProvider.getState().history.undo.length > 0) return
    showWholePiece()
    selectFirstColour()
  }
  prepare()
  return gridGenerationProvider.subscribe(() => requestAnimationFrame(prepare))
}

/** On a blank grid, replaces the eraser with the first colour, so that the first touch is visible. */
function selectFirstColour(): void {
  const { colours, current } = paletteProvider.getState()
  const isBlank = usedGridColours(openGrid()).every((colour) => colour === opaqueWhite)
  const first = colours.find((colour) => !isEmptyBeadColor(colour))
  if (isBlank && isEmptyBeadColor(current) && first !== undefined) setCurrentColour(first)
}
