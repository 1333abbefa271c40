interface TileGrid {
  readonly count: number
  readonly columns: number
  /** The number of rows that Page Up and Page Down move by. */
  readonly rowsPerPage: number
  readonly rightToLeft: boolean
}

interface PressedKey {
  readonly key: string
  readonly ctrlKey: boolean
}

/** The tile that a key leads to from another one, or null when the key does not move the focus. */
export function tileAfterKey({ key, ctrlKey }: PressedKey, tile: number, grid: TileGrid): number | null {
  const { count, columns, rowsPerPage, rightToLeft } = grid
  const column = tile % columns
  const steps: Readonly<Record<string, number>> = {
    ArrowLeft: rightToLeft ? 1 : -1,
    ArrowRight: rightToLeft ? -1 : 1,
    ArrowUp: -columns,
    ArrowDown: columns,
    PageUp: -columns * Math.min(rowsPerPage, Math.floor(tile / columns)),
    PageDown:
      columns *
      Math.min(rowsPerPage, Math.floor((count - 1 - column) / columns) - Math.floor(tile / columns)),
    Home: ctrlKey ? -tile : -column,
    End: ctrlKey ? count - 1 - tile : Math.min(columns - 1 - column, count - 1 - tile),
  }
  if (!(key in steps)) return null
  const next = tile + steps[key]
  return next < 0 || next >= count ? tile : next
}
