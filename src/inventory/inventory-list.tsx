import { useRef } from 'react'
import { useTiles } from '../ui/controls/tiles'
import type { InventoryItem } from './inventory-item'
import { InventoryItemRow } from './inventory-item-row'

/** One to three columns, depending on the width. */
const layout = (width: number) => ({ columns: width < 660 ? 1 : width < 1240 ? 2 : 3, gap: 10, height: 134 })

interface InventoryListProps {
  readonly items: readonly InventoryItem[]
  /** Identifies the filter and the order. When it changes, the keyboard focus starts at the first item again. */
  readonly content: string
}

/** A list of beads, of which only the visible ones are rendered. There may be thousands. */
export function InventoryList({ items, content }: InventoryListProps) {
  const list = useRef<HTMLDivElement>(null)
  const tiles = useTiles(list, { count: items.length, layout, content })
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys move from card to card.
    <div
      ref={list}
      style={tiles.listStyle}
      onKeyDown={tiles.onKeyDown}
      onFocus={(event) => {
        const tile = (event.target as HTMLElement).closest<HTMLElement>('[data-place]')
        const place = Number(tile?.dataset.place)
        if (tile && place !== tiles.entryPlace) tiles.enter(place)
      }}
    >
      {tiles.rows.flatMap(({ places }) =>
        places.map((place) => (
          <div key={items[place].id} data-place={place} style={tiles.tileStyle(place)}>
            <InventoryItemRow item={items[place]} />
          </div>
        )),
      )}
    </div>
  )
}
