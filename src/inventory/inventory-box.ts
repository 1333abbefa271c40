import type { RecordPlace } from '../platform/cloud/user-record'
import { logError } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import { ownKey, ownNames } from '../platform/storage/own-entries'
import { type InventoryItem, itemToJson } from './inventory-item'
import { emptyStock, idsFrom, itemsById, readable, type Stock } from './stock'

const box = () => storeBox('bead_inventory')
const deletedIdsKey = '_deleted_item_ids'

const entryOf = (name: string, uid: string | null) => box().get(ownKey(name, uid) ?? '')

/** The beads of a person, oldest first. Fails when one of them cannot be read. */
function loadAllItems(uid: string | null): ReadonlyMap<string, InventoryItem> {
  const names = ownNames(box().keys(), uid).filter((name) => name !== deletedIdsKey)
  return itemsById(names.map((name) => entryOf(name, uid)))
}

/** Each bead has an entry of its own. */
export const inventoryBox: RecordPlace<Stock> = {
  box: 'bead_inventory',
  read(uid) {
    try {
      return { items: loadAllItems(uid), deletedIds: idsFrom(entryOf(deletedIdsKey, uid)) }
    } catch (problem) {
      logError('[Inventory] The stock cannot be read: ', problem)
      return { ...emptyStock, problem }
    }
  },
  /** Only what is new, all of it or nothing. */
  async write(uid, { items, deletedIds }) {
    const keyOf = (name: string) => {
      const key = ownKey(name, uid)
      if (key === null) throw new Error('Nobody is signed in.')
      return key
    }
    const before = readable(this.read(uid))
    const changed = [...items].filter(([id, item]) => before.items.get(id) !== item)
    const remove = [...before.items.keys()].filter((id) => !items.has(id)).map(keyOf)
    const put: Record<string, unknown> = Object.fromEntries(
      changed.map(([id, item]) => [keyOf(id), itemToJson(item)]),
    )
    if (deletedIds.size > before.deletedIds.size) put[keyOf(deletedIdsKey)] = [...deletedIds]
    if (Object.keys(put).length + remove.length > 0) await box().change({ put, remove })
  },
}
