import { type CSSProperties, type KeyboardEvent, type RefObject, useLayoutEffect, useState } from 'react'
import { tileAfterKey } from './grid-keys'
import { useVisiblePart, type VisiblePart } from './visible-part'

/** How tiles stand in a list of some width. */
interface TileLayout {
  readonly columns: number
  readonly gap: number
  readonly height: number
}

interface TileListOptions {
  readonly count: number
  readonly layout: (width: number) => TileLayout
  /** How far the page keys lead. */
  readonly rowsPerPage?: number
  /** Other things in the list: the keys begin with the first tile again. */
  readonly content?: unknown
  /** A tile that the list begins with, in the middle of what is seen. */
  readonly first?: number
}

/** The Tab key leads to one tile, the arrows from there to all others. */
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
 * A list of tiles, of which only those are drawn that can be seen: beads, designs, stock. Each tile carries its
 * place as `data-place`, and is a control or holds one.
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
    /** The tile that the Tab key leads to. */
    entryPlace: index,
    enter: (tapped: number) => setEntry({ content, place: tapped, reachedBy: 'tap' }),
    onKeyDown,
    listStyle: { position: 'relative', height: rowCount * rowHeight } satisfies CSSProperties,
    /** A row with its tiles inside. */
    rowStyle: (row: number): CSSProperties => ({
      position: 'absolute',
      insetInline: 0,
      top: row * rowHeight,
      display: 'grid',
      gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
      gap,
      height,
    }),
    /** A tile by itself, where nothing may stand between it and the list. */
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

/** Those in sight, and the one with the focus wherever it is. */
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
