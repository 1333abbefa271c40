import { logError } from '../../platform/log'
import { ownBox } from '../../platform/storage/own-entries'

/** How far each design is woven: each weaver has places of their own. */
export const wovenPlaces = () => ownBox('tutorial_progress')

/** Work that was never saved has no id: there is one place for all of it, which ends when other work begins. */
export const wovenPlaceName = (designId: string | null) => `progress_${designId ?? ''}`

/** The next time begins with the first bead. */
export async function forgetWovenPlace(designId: string | null): Promise<void> {
  const [places, name] = [wovenPlaces(), wovenPlaceName(designId)]
  if (!places.has(name)) return
  try {
    await places.delete(name)
  } catch (error) {
    logError('Error deleting tutorial progress: ', error)
  }
}
