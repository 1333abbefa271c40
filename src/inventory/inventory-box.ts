import type { RecordPlace } from '../platform/cloud/user-record'
import { logError } from '../platform/log'
import { ownBox } from '../platform/storage/own-entries'
import { type InventoryItem, itemToJson } from './inventory-item'
import { assertReadable, emptyStock, idsFrom, itemsById, type Stock } from './stock'

const deletedIdsKey = '_deleted_item_ids'

const userBox = (uid: string | null) => ownBox('bead_inventory', uid)

/** A user's beads, oldest first. Throws when one of them cannot be read. */
function loadAllItems(uid: string | null): ReadonlyMap<string, InventoryItem> {
  const box = userBox(uid)
  const names = box.names().filter((name) => name !== deletedIdsKey)
  return itemsById(names.map((name) => box.get(name)))
}

/** Stores each bead as an entry of its own. */
export const inventoryBox: RecordPlace<Stock> = {
  box: 'bead_inventory',
  read(uid) {
    try {
      return { items: loadAllItems(uid), deletedIds: idsFrom(userBox(uid).get(deletedIdsKey)) }
    } catch (problem) {
      logError('[Inventory] The stock cannot be read: ', problem)
      return { ...emptyStock, problem }
    }
  },
  /** Writes only changed entries, and either all of them or none. */
  async write(uid, { items, deletedIds }) {
    const before = assertReadable(this.read(uid))
    const changed = [...items].filter(([id, item]) => before.items.get(id) !== item)
    const remove = [...before.items.keys()].filter((id) => !items.has(id))
    const put: Record<string, unknown> = Object.fromEntries(
      changed.map(([id, item]) => [id, itemToJson(item)]),
    )
    if (deletedIds.size > before.deletedIds.size) put[deletedIdsKey] = [...deletedIds]
    if (Object.keys(put).length + remove.length > 0) await userBox(uid).change({ put, remove })
  },
}
