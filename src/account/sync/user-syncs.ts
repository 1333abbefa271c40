import { syncColorOverrides } from '../../colour/colour-overrides'
import { syncWithCloud } from '../../inventory/inventory-store'
import { syncPersonalDesigns } from './personal-designs-sync'

/** Brings one thing of the user's on this device and in the cloud into agreement. Tells whether it worked. */
type UserSync = (uid: string) => Promise<boolean>

/** What a person keeps on all devices, besides the folders. A room with more to keep adds its line here. */
export const userSyncs: Readonly<Record<string, UserSync>> = {
  Designs: syncPersonalDesigns,
  ColorOverrides: syncColorOverrides,
  Inventory: syncWithCloud,
}
