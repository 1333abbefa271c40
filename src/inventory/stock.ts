import { mergeById } from '../basics/merge-by-id'
import { perObject } from '../basics/per-object'
import { isRecord } from '../basics/record-readers'
import { type InventoryItem, itemFromJson, itemToJson } from './inventory-item'

/** All beads that the user owns. */
export interface Stock {
  readonly items: ReadonlyMap<string, InventoryItem>
  /** Keeps other devices from restoring deleted beads. */
  readonly deletedIds: ReadonlySet<string>
  /** The error, if the stock on this device cannot be read. Nothing is changed then, here or in the cloud. */
  readonly problem?: unknown
}

export const emptyStock: Stock = { items: new Map(), deletedIds: new Set() }

/** Throws when the stock could not be read. */
export function assertReadable(stock: Stock): Stock {
  if (stock.problem) throw stock.problem
  return stock
}

export function withItem(stock: Stock, item: InventoryItem): Stock {
  return { ...stock, items: new Map(stock.items).set(item.id, item) }
}

export function withoutItem({ items, deletedIds }: Stock, id: string): Stock {
  const rest = new Map(items)
  rest.delete(id)
  return { items: rest, deletedIds: new Set(deletedIds).add(id) }
}

/** Begins with the time, so that new beads come last. Skips ids in use: these would replace another bead. */
export function newInventoryItemId({ items, deletedIds }: Stock): string {
  let id: string
  do id = `${Date.now()}_${Math.floor(Math.random() * 10_000)}`
  while (items.has(id) || deletedIds.has(id))
  return id
}

/** Merges the stocks of two devices: the later copy of each bead wins, and deleted beads stay deleted. */
export function mergeStocks(local: Stock, remote: Stock): Stock {
  const deletedIds = new Set([...assertReadable(local).deletedIds, ...remote.deletedIds])
  const items = mergeById(local.items, remote.items, deletedIds)
  for (const [id, item] of items) {
    const own = local.items.get(id)
    if (own && isSameItem(own, item)) items.set(id, own)
  }
  return { items, deletedIds }
}

/** Whether the cloud already has this stock. Deletions alone do not create the first document. */
export function isKnownStock({ items, deletedIds }: Stock, remote: Stock): boolean {
  if (items.size === 0 && remote.items.size === 0) return true
  return (
    items.size === remote.items.size &&
    deletedIds.size === remote.deletedIds.size &&
    [...items].every(([id, item]) => {
      const there = remote.items.get(id)
      return there !== undefined && isSameItem(item, there)
    })
  )
}

const itemText = perObject((item: InventoryItem) => {
  const { id, code, name, brand, colorValue, totalBeadCount, size, category, lots } = itemToJson(item)
  return JSON.stringify([id, code, name, brand, colorValue, totalBeadCount, size, category, lots])
})

const isSameItem = (one: InventoryItem, other: InventoryItem) =>
  one === other ||
  (Number(one.lastUpdated) === Number(other.lastUpdated) && itemText(one) === itemText(other))

export const stockToCloud = ({ items, deletedIds }: Stock) => ({
  items: Object.fromEntries([...items].map(([id, item]) => [id, itemToJson(item)])),
  deletedIds: [...deletedIds],
  version: 1,
})

export function stockFromCloud(record: unknown): Stock {
  const { items, deletedIds } = isRecord(record) ? record : {}
  return {
    items: itemsById(isRecord(items) ? Object.values(items) : []),
    deletedIds: idsFrom(deletedIds),
  }
}

export function itemsById(records: readonly unknown[]): ReadonlyMap<string, InventoryItem> {
  const items = records.filter(isRecord).map(itemFromJson)
  return new Map(items.filter(({ id }) => id !== '').map((item) => [item.id, item]))
}

export const idsFrom = (list: unknown): ReadonlySet<string> =>
  new Set(Array.isArray(list) ? list.filter((id): id is string => typeof id === 'string') : [])
