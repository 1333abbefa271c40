import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { ownKey } from '../../platform/storage/own-entries'

/**
 * Under which it lies how far a design is woven: each weaver has a place of their own. Work that was never saved has no
 * id: there is one place for all of it, which ends when other work begins.
 */
export const wovenPlaceKey = (designId: string | null) => ownKey(`progress_${designId ?? ''}`)

/** The next time begins with the first bead. */
export async function forgetWovenPlace(designId: string | null): Promise<void> {
  const [places, key] = [storeBox('tutorial_progress'), wovenPlaceKey(designId)]
  if (!key || !places.has(key)) return
  try {
    await places.delete(key)
  } catch (error) {
    logError('Error deleting tutorial progress: ', error)
  }
}
