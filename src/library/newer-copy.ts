import { paletteProvider, syncPaletteWithGrid } from '../colour/palette/palette-state'
import { documentWords } from '../editor/state/document-words'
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

/** The stored form of the open design, where other beads were saved there since it was opened: elsewhere, that is. */
export function newerCopy(): DesignDocument | null {
  const [id, opened] = [currentDesignProvider.getState()?.id, openedCopy()]
  // Reading the beads of a large design takes its time, and a list of designs may change often.
  if (!id || !opened || savedAtOfStored(id) <= opened.savedAt) return null
  const stored = storedDesign(id)
  return stored && storedCopy(stored).beads !== opened.beads ? stored : null
}

function savedAtOfStored(id: string): number {
  const record = storedDesignFields(id)
  return record ? savedAtOf(record) : 0
}

/**
 * Goes on with what another device or tab has saved. It asks nobody, and waits while somebody weaves, is asked something
 * or has done something that is stored nowhere.
 */
export async function takeNewerCopy(): Promise<void> {
  const isBusy = tutorialModeProvider.getState().isActive || openDialogs.getState().length > 0
  const newer = isBusy ? null : newerCopy()
  if (!newer || hasUnsavedWork()) return
  const [atHand, typed] = [paletteProvider.getState(), documentWords.getState()]
  try {
    await loadDesignIntoEditor(newer)
  } catch (error) {
    logError('The newer form of the open design cannot be read: ', error)
    return
  }
  paletteProvider.setState(atHand, true)
  documentWords.setState(typed, true)
  syncPaletteWithGrid(openGrid())
  showMessage(translateKey('design.newer_copy_opened'), { tone: 'primary', seconds: 5 })
}

/** While the editor is open. The answer ends it. */
export function followStoredCopy(): () => void {
  const take = () => void takeNewerCopy()
  const stops = [
    storeBox('personal_designs').watch(take),
    tutorialModeProvider.subscribe(({ isActive }, before) => before.isActive && !isActive && take()),
    openDialogs.subscribe(take),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
