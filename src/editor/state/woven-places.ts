import { logError } from '../../platform/log'
import { ownBox } from '../../platform/storage/own-entries'

/** The weaving progress of each design, stored for each user. */
export const wovenPlaces = () => ownBox('tutorial_progress')

/** Unsaved work has no id. It shares a single entry, which is deleted when other work begins. */
export const wovenPlaceName = (designId: string | null) => `progress_${designId ?? ''}`

/** The next guided weaving starts at the first bead. */
export async function forgetWovenPlace(designId: string | null): Promise<void> {
  const [places, name] = [wovenPlaces(), wovenPlaceName(designId)]
  if (!places.has(name)) return
  try {
    await places.delete(name)
  } catch (error) {
    logError('Error deleting tutorial progress: ', error)
  }
}
