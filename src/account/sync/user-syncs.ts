import { syncColorOverrides } from '../../colour/colour-overrides'
import { syncWithCloud } from '../../inventory/inventory-store'
import { syncPersonalDesigns } from './personal-designs-sync'

/** Syncs one kind of user data. Returns whether it succeeded. */
type UserSync = (uid: string) => Promise<boolean>

/** Everything that is synced besides the folders. Add other kinds of user data here. */
export const userSyncs: Readonly<Record<string, UserSync>> = {
  Designs: syncPersonalDesigns,
  ColorOverrides: syncColorOverrides,
  Inventory: syncWithCloud,
}
