import { logError } from '../../platform/log'
import { ownBox } from '../../platform/storage/own-entries'

/** The weaving progress of each design, stored for each user. */
export const weavingProgressBox = () => ownBox('tutorial_progress')

/** Unsaved work has no id. It uses a single entry, which is deleted when other work begins. */
export const weavingProgressKey = (designId: string | null) => `progress_${designId ?? ''}`

/** Deletes the progress, so that the next guided weaving starts at the first bead. */
export async function deleteWeavingProgress(designId: string | null): Promise<void> {
  const [box, key] = [weavingProgressBox(), weavingProgressKey(designId)]
  if (!box.has(key)) return
  try {
    await box.delete(key)
  } catch (error) {
    logError('Error deleting tutorial progress: ', error)
  }
}
