import { nowAfter } from '../basics/date-time'
import { normalizeBeadCode } from '../colour/bead-colour'
import { beadCountFromGrams } from '../colour/beads-per-gram'
import { registerBuiltInBeadColours, registerInventoryColors } from '../colour/colour-database'
import { publishStock } from '../colour/colour-sources'
import { UserRecord } from '../platform/cloud/user-record'
import { log, logError } from '../platform/log'
import { logColorCodeActivity } from '../services/colour-analytics'
import { inventoryBox } from './inventory-box'
import type { InventoryItem, InventoryLot } from './inventory-item'
import {
  assertReadable,
  emptyStock,
  isKnownStock,
  mergeStocks,
  newInventoryItemId,
  type Stock,
  stockFromCloud,
  stockToCloud,
  withItem,
  withoutItem,
} from './stock'

const record = new UserRecord<Stock>({
  name: '[Inventory]',
  none: emptyStock,
  place: inventoryBox,
  document: (uid) => `users/${uid}/settings/beadInventory`,
  fromCloud: stockFromCloud,
  toCloud: stockToCloud,
  merge: mergeStocks,
  isKnown: isKnownStock,
})

/** The user's beads. */
export const inventoryProvider = record.shown
export const syncWithCloud = (uid: string) => record.sync(uid)

let stop: (() => void) | undefined

/**
 * Called at start-up. Publishes the user's beads to the bead pickers and the colour database. Returns the function that
 * stops it; a second call returns the same one.
 */
export function watchInventory(): () => void {
  if (stop) return stop
  const stops = [record.shown.subscribe(publishInventory), record.follow()]
  log(`Registered ${record.read().items.size} inventory items into ColorDatabase.`)
  stop = () => {
    for (const each of stops) each()
    stop = undefined
  }
  return stop
}

function publishInventory({ items }: Stock): void {
  const beads = [...items.values()]
  publishStock(beads)
  registerBuiltInBeadColours()
    .then(() => registerInventoryColors(beads))
    .catch((error) => logError('Failed to register inventory colors (non-critical): ', error))
}

/** Applies an edit to the stored stock. Returns false when nothing was stored. */
async function change(edit: (stock: Stock) => Stock): Promise<boolean> {
  try {
    return await record.change((stock) => edit(assertReadable(stock)))
  } catch (error) {
    logError('[Inventory] ', error)
    return false
  }
}

/** The item stays as it is when `edit` returns null. */
function changeItem(
  id: string,
  edit: (item: InventoryItem) => Partial<InventoryItem> | null,
): Promise<boolean> {
  return change((stock) => {
    const item = stock.items.get(id)
    if (!item) throw new Error('Item not found')
    const edited = edit(item)
    return edited ? withItem(stock, { ...item, ...edited, lastUpdated: nowAfter(item.lastUpdated) }) : stock
  })
}

type NewItem = Omit<InventoryItem, 'id' | 'category' | 'lots' | 'lastUpdated'> & {
  readonly lots?: readonly InventoryLot[]
}

/** Adds beads of another colour. Returns false when the device could not store them. */
export async function addItem(item: NewItem): Promise<boolean> {
  const added = await change((stock) =>
    withItem(stock, {
      lots: [],
      ...item,
      id: newInventoryItemId(stock),
      category: null,
      lastUpdated: new Date(),
    }),
  )
  const colorCode = normalizeBeadCode(item.code)
  if (added && colorCode) {
    const quantity = item.totalBeadCount
    void logColorCodeActivity('inventory_add', item.brand, 'inventory', { colorCode, quantity })
  }
  return added
}

export const addLot = (id: string, lot: InventoryLot) =>
  changeItem(id, ({ lots, totalBeadCount }) => ({
    lots: [...lots, lot],
    totalBeadCount: totalBeadCount + lot.beadCount,
  }))

export const setBeadCount = (id: string, totalBeadCount: number) => changeItem(id, () => ({ totalBeadCount }))

/** Adds or removes one gram of beads. The number never falls below zero. */
export const addGrams = (id: string, grams: 1 | -1) =>
  changeItem(id, ({ size, totalBeadCount }) => ({
    totalBeadCount: Math.max(totalBeadCount + grams * beadCountFromGrams(size, 1), 0),
  }))

/** Returns false when there are not enough beads. */
export async function takeBeads(id: string, count: number): Promise<boolean> {
  let isEnough = true
  await changeItem(id, ({ totalBeadCount }) => {
    isEnough = count <= totalBeadCount
    return isEnough ? { totalBeadCount: totalBeadCount - count } : null
  })
  return isEnough
}

export const removeItem = (id: string) => change((stock) => withoutItem(stock, id))
