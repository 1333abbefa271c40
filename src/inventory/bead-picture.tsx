import { finishFromName } from '../colour/bead-colour'
import { BeadPhotoTile } from '../photo-packages/bead-photo-tile'
import { showInventoryBeadPhotosProvider } from '../photo-packages/photo-state'
import { useStore } from '../ui/use-store'
import { beadHeapStyle } from './bead-heap-style'
import type { InventoryItem } from './inventory-item'

/** The user's beads: their photograph if there is one, else a drawn heap in their colour. */
export function BeadPicture({ item, width }: { readonly item: InventoryItem; readonly width?: number }) {
  const showsPhotos = useStore(showInventoryBeadPhotosProvider)
  const { code, name, colorValue } = item
  if (showsPhotos && code)
    return <BeadPhotoTile code={code} colour={colorValue} finish={finishFromName(name)} />
  return <span style={{ ...beadHeapStyle(item, width), position: 'absolute', inset: 0 }} />
}
