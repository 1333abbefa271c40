import { DesignDocument } from '../../model/design-document'
import { isRecord } from '../../model/record-readers'
import { storeBox } from '../../platform/storage/boxes'
import { restoreScratchSession } from '../scratch/scratch-session'
import { currentDesignProvider } from '../state/open-design'
import { hasOpenWork, restoreEditorWorkingState } from '../state/working-state'
import { applyOpeningZoom } from '../view/view-transform'

/** Brings the editor back as it was left. Within one visit it never went away, and keeps its undo steps. */
export async function openEditor(): Promise<void> {
  applyOpeningZoom()
  if (hasOpenWork()) return
  const session = await restoreEditorWorkingState()
  const record = session?.designId && storeBox('designs').get(session.designId)
  if (isRecord(record)) currentDesignProvider.setState(DesignDocument.fromMap(record), true)
  restoreScratchSession()
}
