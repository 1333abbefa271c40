/*
 * Shows the stock page: a bar with search and help, the list with its sort and brand chips, and a
 * footer with colour families and the menu for adding. The stock comes from the store, and the
 * filter lives in `InventoryScreen` because the bar, the list and the footer all change it.
 * `Stock` filters, sorts and counts the items and passes the result to `InventoryList`. Without
 * items, an inert example card takes the place of the list, and a stock that cannot be read gives
 * an error text instead.
 */
import FilterAltOff from '@mui/icons-material/FilterAltOffOutlined'
import Help from '@mui/icons-material/HelpOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import SearchOff from '@mui/icons-material/SearchOff'
import { useEffect, useMemo, useState } from 'react'
import { longAgo } from '../basics/date-time'
import { toggled } from '../bead-picker/picker-state'
import { type ColorFamily, colorFamilies } from '../colour/colour-families'
import { errorText } from '../platform/log'
import { IconPress } from '../ui/controls/icon-press'
import { PageBar } from '../ui/controls/page-bar'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { useStore } from '../ui/use-store'
import { AddMenu } from './add-menu'
import { BeadPhotoSwitch } from './bead-photo-switch'
import { BrandCountChip, FamilyChip, InventorySortChip } from './inventory-chips'
import {
  brandCounts,
  type InventoryFilter,
  type InventorySort,
  inventorySortFields,
  matchingItems,
  noFilter,
  sortAfterTap,
  sortedItems,
} from './inventory-filter'
import type { InventoryItem } from './inventory-item'
import { InventoryItemRow } from './inventory-item-row'
import { InventoryList } from './inventory-list'
import styles from './inventory-screen.module.css'
import { InventorySearch } from './inventory-search'
import { inventoryProvider, watchInventory } from './inventory-store'

/** The user's stock of beads. */
export function InventoryScreen() {
  // As a state initializer this runs while the component first renders, before the next line reads
  // the store. Keep the two in this order.
  useState(watchInventory) // needed when the application opens on this page
  // `inventoryBox` reports an unreadable stock as `emptyStock` with a `problem`. The problem must
  // therefore be tested before `isEmpty` below, or the user would be told that there are no beads.
  const { items: stock, problem } = useStore(inventoryProvider)
  // Keeps the same array while the map is the same, which the memos in `Stock` depend on. The
  // order is that of the map, and it is what the user sees until a sort is chosen.
  const items = useMemo(() => [...stock.values()], [stock])
  // Search and family chips change it through updater functions that copy the old filter, so
  // setting one part keeps the other.
  const [filter, setFilter] = useState(noFilter)
  const isEmpty = items.length === 0
  useFirstHints()
  return (
    <div className={styles.page}>
      <PageBar title={translateKey('drawer.bead_inventory')}>
        <span className={styles.gap} />
        {!isEmpty && (
          <InventorySearch
            query={filter.query}
            onChanged={(query) => setFilter((old) => ({ ...old, query }))}
          />
        )}
        <BeadPhotoSwitch />
        <IconPress icon={<Help />} label="How to add beads" onClick={() => void showHints()} />
      </PageBar>
      <main className={styles.scroller}>
        <p className={styles.experimental}>
          Experimental - waiting for factory list to add other brands (Toho, Preciosa, etc.)
        </p>
        {problem ? (
          <p className={styles.nothing}>Error: {errorText(problem)}</p>
        ) : isEmpty ? (
          <EmptyInventory />
        ) : (
          <Stock items={items} filter={filter} onFilter={setFilter} />
        )}
      </main>
      <footer className={styles.footer}>
        <div className={styles.families}>
          {!isEmpty &&
            (Object.keys(colorFamilies) as ColorFamily[]).map((family) => (
              <FamilyChip
                key={family}
                family={family}
                chosen={filter.families.has(family)}
                onTap={() => setFilter((old) => ({ ...old, families: toggled(old.families, family) }))}
              />
            ))}
        </div>
        <AddMenu />
      </footer>
    </div>
  )
}

/**
 * The hint pages are a chunk of their own, shared by the help button and the first visit.
 */
const loadHints = () => import('./inventory-hint-pages')
const showHints = async () => (await loadHints()).showInventoryHints()

function useFirstHints() {
  useEffect(() => {
    // The import may finish after the user has left the page. The hints get a function instead of
    // the value, so they can ask at the moment they need the answer.
    let isShown = true
    void loadHints().then(({ showInventoryHintsOnce }) => showInventoryHintsOnce(() => isShown))
    return () => {
      isShown = false
    }
  }, [])
}

interface StockProps {
  readonly items: readonly InventoryItem[]
  readonly filter: InventoryFilter
  readonly onFilter: (filter: InventoryFilter) => void
}

/**
 * Mounted only while there are readable items. The sort order is lost when the last bead goes,
 * while the filter survives in `InventoryScreen`.
 */
function Stock({ items, filter, onFilter }: StockProps) {
  const [sort, setSort] = useState<InventorySort | null>(null)
  // Filters first, so sort keys are computed for matching items only. With no filter and no sort,
  // both functions return the array they were given.
  const shown = useMemo(() => sortedItems(matchingItems(items, filter), sort), [items, filter, sort])
  // Counts the whole stock and not `shown`, so the brand chips stay the same while the user
  // filters.
  const brands = useMemo(() => brandCounts(items), [items])
  // With 3 matches among 40 items, `{count}` becomes 3 and `{total}` becomes 40.
  const counted = translateKey('inventory.items_count')
    .replace('{count}', String(shown.length))
    .replace('{total}', String(items.length))
  // The `content` of the list below covers the sort and the filter but not the items, so adding a
  // gram does not send the keyboard focus back to the start. The families are spread into an array
  // because `JSON.stringify` turns a set into `{}`.
  return (
    <>
      <div className={styles.chips}>
        {inventorySortFields.map((field) => (
          <InventorySortChip
            key={field}
            field={field}
            sort={sort}
            onTap={() => setSort(sortAfterTap(sort, field))}
          />
        ))}
      </div>
      <div className={styles.chips}>
        <BrandCountChip
          label={translateKey('inventory.stats_total')}
          count={items.length}
          colour="var(--primary)"
        />
        {brands.map(([brand, count]) => (
          <BrandCountChip key={brand} label={brand} count={count} />
        ))}
      </div>
      {filter !== noFilter && (filter.query !== '' || filter.families.size > 0) && (
        <div className={styles.found} role="status">
          {counted}
          <Press className={styles.clear} onClick={() => onFilter(noFilter)}>
            <FilterAltOff fontSize="small" />
            {translateKey('inventory.clear_filters')}
          </Press>
        </div>
      )}
      {shown.length > 0 ? (
        <InventoryList items={shown} content={JSON.stringify([sort, filter.query, [...filter.families]])} />
      ) : (
        <p className={styles.nothing}>
          <SearchOff sx={{ fontSize: 48 }} />
          {translateKey('inventory.no_items_match')}
        </p>
      )}
    </>
  )
}

/**
 * Exists only for display and is never put into the stock, so no stored bead stands behind its id.
 */
const example: InventoryItem = {
  id: 'example',
  code: 'DB0010',
  name: 'Black',
  brand: 'Miyuki',
  colorValue: 0xff101010,
  totalBeadCount: 250,
  size: '11/0',
  category: null,
  lots: [],
  lastUpdated: longAgo,
}

/**
 * `inert` keeps pointer and keyboard away from the example card. Its buttons are the real ones and
 * would otherwise call the store with the id `example`.
 */
function EmptyInventory() {
  return (
    <>
      <p className={styles.note}>
        <InfoOutlined />
        {translateKey('inventory.example_item_note')}
      </p>
      <div className={styles.example} inert>
        <InventoryItemRow item={example} />
      </div>
      <p className={styles.nothing}>{translateKey('inventory.empty_inventory')}</p>
    </>
  )
}
