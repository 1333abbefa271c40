import { paletteProvider, syncPaletteWithGrid } from '../colour/palette/palette-state'
import { documentWords } from '../editor/state/document-words'
import { hasEditor } from '../editor/state/editor-lock'
import { openGrid } from '../editor/state/grid-store'
import { currentDesignProvider } from '../editor/state/open-design'
import { openedCopy, storedCopy } from '../editor/state/opened-copy'
import { tutorialModeProvider } from '../editor/state/tutorial-mode'
import { hasUnsavedWork } from '../editor/state/unsaved-work'
import { type DesignDocument, savedAtOf } from '../model/design-document'
import { storedDesign, storedDesignFields } from '../model/stored-designs'
import { logError } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import { translateKey } from '../ui/language/language'
import { openDialogs } from '../ui/messages/dialogs'
import { showMessage } from '../ui/messages/messages'
import { loadDesignIntoEditor } from './load-design-into-editor'

/**
 * The stored copy of the open design, if another tab or device has changed its beads since it was opened. Else null.
 */
export function newerCopy(): DesignDocument | null {
  const [id, opened] = [currentDesignProvider.getState()?.id, openedCopy()]
  // Compares the times first: reading the beads of a large design is slow, and stored designs change often.
  if (!id || !opened || savedAtOfStored(id) <= opened.savedAt) return null
  const stored = storedDesign(id)
  return stored && storedCopy(stored).beads !== opened.beads ? stored : null
}

function savedAtOfStored(id: string): number {
  const record = storedDesignFields(id)
  return record ? savedAtOf(record) : 0
}

/**
 * Opens the copy that another device or tab has saved. Does nothing while the user is weaving, a dialog is open or
 * there is unsaved work.
 */
export async function openNewerCopy(): Promise<void> {
  const isBusy = tutorialModeProvider.getState().isActive || openDialogs.getState().length > 0
  const newer = isBusy || !hasEditor() ? null : newerCopy()
  if (!newer || hasUnsavedWork()) return
  const [palette, words] = [paletteProvider.getState(), documentWords.getState()]
  try {
    await loadDesignIntoEditor(newer)
  } catch (error) {
    logError('The newer form of the open design cannot be read: ', error)
    return
  }
  paletteProvider.setState(palette, true)
  documentWords.setState(words, true)
  syncPaletteWithGrid(openGrid())
  showMessage(translateKey('design.newer_copy_opened'), { tone: 'primary', seconds: 5 })
}

/** Opens newer copies of the open design as soon as possible. Returns the function that stops it. */
export function followStoredCopy(): () => void {
  const take = () => void openNewerCopy()
  const stops = [
    storeBox('personal_designs').watch(take),
    tutorialModeProvider.subscribe(({ isActive }, before) => before.isActive && !isActive && take()),
    openDialogs.subscribe(take),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
