import type { RecordPlace } from '../platform/cloud/user-record'
import { logError } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import { type InventoryItem, itemToJson } from './inventory-item'
import { emptyStock, idsFrom, itemsById, readable, type Stock } from './stock'

const box = () => storeBox('bead_inventory')
const deletedIdsKey = '_deleted_item_ids'

/** The beads of this device, oldest first. Fails when one of them cannot be read. */
export function loadAllItems(): ReadonlyMap<string, InventoryItem> {
  const keys = box().keys()
  return itemsById(keys.filter((key) => key !== deletedIdsKey).map((key) => box().get(key)))
}

/** Each bead has an entry of its own. The stock belongs to the device, whoever is signed in. */
export const inventoryBox: RecordPlace<Stock> = {
  box: 'bead_inventory',
  read() {
    try {
      return { items: loadAllItems(), deletedIds: idsFrom(box().get(deletedIdsKey)) }
    } catch (problem) {
      logError('[Inventory] The stock cannot be read: ', problem)
      return { ...emptyStock, problem }
    }
  },
  /** Only what is new, all of it or nothing. */
  async write(_, { items, deletedIds }) {
    const before = readable(this.read(null))
    const changed = [...items].filter(([id, item]) => before.items.get(id) !== item)
    const remove = [...before.items.keys()].filter((id) => !items.has(id))
    const put: Record<string, unknown> = Object.fromEntries(
      changed.map(([id, item]) => [id, itemToJson(item)]),
    )
    if (deletedIds.size > before.deletedIds.size) put[deletedIdsKey] = [...deletedIds]
    if (Object.keys(put).length + remove.length > 0) await box().change({ put, remove })
  },
}
