import { relativeLuminance } from '../basics/argb'
import { perObject } from '../basics/per-object'
import { comparable } from '../basics/typed-text'
import { type ColorFamily, isOfFamily } from '../colour/colour-families'
import type { InventoryItem } from './inventory-item'

/** The values to sort by, and the direction that each starts with. */
const sortFields = {
  name: { key: (item: InventoryItem) => item.name.toLowerCase(), ascending: true },
  brand: { key: (item: InventoryItem) => item.brand.toLowerCase(), ascending: true },
  code: { key: (item: InventoryItem) => item.code?.toLowerCase() ?? '', ascending: true },
  quantity: { key: (item: InventoryItem) => item.totalBeadCount, ascending: false },
  brightness: { key: (item: InventoryItem) => relativeLuminance(item.colorValue), ascending: true },
} as const

export type InventorySortField = keyof typeof sortFields
export const inventorySortFields = Object.keys(sortFields) as InventorySortField[]

export interface InventorySort {
  readonly field: InventorySortField
  readonly ascending: boolean
}

/** Reverses the direction of the current field. Another field starts with its own direction. */
export function sortAfterTap(sort: InventorySort | null, field: InventorySortField): InventorySort {
  return { field, ascending: sort?.field === field ? !sort.ascending : sortFields[field].ascending }
}

export interface InventoryFilter {
  readonly query: string
  /** An item matches if it belongs to one of them. All match if there are none. */
  readonly families: ReadonlySet<ColorFamily>
}

export const noFilter: InventoryFilter = { query: '', families: new Set() }

const searchText = perObject(({ name, code, brand }: InventoryItem) =>
  comparable([name, code ?? '', brand].join('\n')),
)

export function matchingItems(
  items: readonly InventoryItem[],
  { query, families }: InventoryFilter,
): readonly InventoryItem[] {
  const sought = comparable(query)
  if (sought === '' && families.size === 0) return items
  return items.filter(
    (item) =>
      searchText(item).includes(sought) &&
      (families.size === 0 || [...families].some((family) => isOfFamily(item.name, family))),
  )
}

/** Equal items keep their order. */
export function sortedItems(
  items: readonly InventoryItem[],
  sort: InventorySort | null,
): readonly InventoryItem[] {
  if (!sort) return items
  const { key } = sortFields[sort.field]
  const direction = sort.ascending ? 1 : -1
  return items
    .map((item) => ({ item, key: key(item) }))
    .sort((one, other) => (one.key < other.key ? -direction : one.key > other.key ? direction : 0))
    .map(({ item }) => item)
}

/** The number of items of each brand, largest first. */
export function brandCounts(items: readonly InventoryItem[]): readonly (readonly [string, number])[] {
  const counts = new Map<string, number>()
  for (const { brand } of items) counts.set(brand, (counts.get(brand) ?? 0) + 1)
  return [...counts].sort(([, one], [, other]) => other - one)
}
