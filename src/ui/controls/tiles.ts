import { type CSSProperties, type KeyboardEvent, type RefObject, useLayoutEffect, useState } from 'react'
import { tileAfterKey } from './grid-keys'
import { useVisiblePart, type VisiblePart } from './visible-part'

/** The arrangement of tiles in a list of a given width. */
interface TileLayout {
  readonly columns: number
  readonly gap: number
  readonly height: number
}

interface TileListOptions {
  readonly count: number
  readonly layout: (width: number) => TileLayout
  /** The number of rows that Page Up and Page Down move by. */
  readonly rowsPerPage?: number
  /** Changes when the list has other content: the keyboard focus then starts at the first tile again. */
  readonly content?: unknown
  /** The tile that is scrolled to the centre initially. */
  readonly first?: number
}

/** The tile that Tab leads to. The arrow keys move on from there. */
interface Entry {
  readonly content: unknown
  readonly place: number
  readonly reachedBy: 'opening' | 'tap' | 'key'
}

interface TileRow {
  readonly row: number
  readonly places: readonly number[]
}

/**
 * A virtual list of tiles for beads, designs and stock: only visible tiles are rendered. Each tile has its index in
 * `data-place` and is, or contains, a control.
 */
export function useTiles(list: RefObject<HTMLElement | null>, options: TileListOptions) {
  const { count, layout, rowsPerPage = 4, content = null, first } = options
  const visible = useVisiblePart(list)
  const { columns, gap, height } = layout(visible.width)
  const rowHeight = height + gap
  const rowCount = Math.ceil(count / columns)

  const [entry, setEntry] = useState<Entry>({
    content,
    place: Math.max(first ?? 0, 0),
    reachedBy: first === undefined ? 'tap' : 'opening',
  })
  const index = entry.content === content ? Math.min(entry.place, count - 1) : 0
  const isMeasured = visible.width > 0
  useLayoutEffect(() => {
    if (!isMeasured || entry.reachedBy === 'tap') return
    const tile = list.current!.querySelector<HTMLElement>(`[data-place="${entry.place}"]`)
    const control = tile?.matches('[tabindex], button') ? tile : tile?.querySelector('button')
    if (entry.reachedBy === 'key') control?.focus({ preventScroll: true })
    tile?.scrollIntoView({ block: entry.reachedBy === 'key' ? 'nearest' : 'center' })
  }, [entry, isMeasured, list])

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const rightToLeft = getComputedStyle(event.currentTarget).direction === 'rtl'
    const focused = (event.target as HTMLElement).closest<HTMLElement>('[data-place]')
    const next = tileAfterKey(event, Number(focused?.dataset.place ?? index), {
      count,
      columns,
      rowsPerPage,
      rightToLeft,
    })
    if (next === null) return
    event.preventDefault()
    setEntry({ content, place: next, reachedBy: 'key' })
  }

  return {
    visible,
    columns,
    rowCount,
    rows: isMeasured ? visibleRows(visible, { count, columns, rowHeight, entryPlace: index }) : [],
    /** The tile that Tab leads to. */
    entryPlace: index,
    enter: (tapped: number) => setEntry({ content, place: tapped, reachedBy: 'tap' }),
    onKeyDown,
    listStyle: { position: 'relative', height: rowCount * rowHeight } satisfies CSSProperties,
    /** The style of a row that contains its tiles. */
    rowStyle: (row: number): CSSProperties => ({
      position: 'absolute',
      insetInline: 0,
      top: row * rowHeight,
      display: 'grid',
      gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
      gap,
      height,
    }),
    /** The style of a tile that is a direct child of the list. */
    tileStyle: (tile: number): CSSProperties => ({
      position: 'absolute',
      top: Math.floor(tile / columns) * rowHeight,
      insetInlineStart: `calc((100% + ${gap}px) * ${(tile % columns) / columns})`,
      width: `calc((100% + ${gap}px) / ${columns} - ${gap}px)`,
      height,
    }),
  }
}

interface RowsOptions {
  readonly count: number
  readonly columns: number
  readonly rowHeight: number
  readonly entryPlace: number
}

/** The visible rows, and the one with the focus wherever it is. */
function visibleRows({ top, bottom }: VisiblePart, options: RowsOptions): TileRow[] {
  const { count, columns, rowHeight, entryPlace } = options
  const rows = new Set(entryPlace < 0 ? [] : [Math.floor(entryPlace / columns)])
  const end = Math.min(Math.ceil(bottom / rowHeight), Math.ceil(count / columns))
  for (let row = Math.floor(top / rowHeight); row < end; row++) rows.add(row)
  return [...rows]
    .sort((one, other) => one - other)
    .map((row) => ({
      row,
      places: Array.from({ length: Math.min(columns, count - row * columns) }, (_, k) => row * columns + k),
    }))
}
