/** How many tiles stand side by side: `inset` is the free space at both sides, `cell` a tile with its gap. */
export function tileColumns(width: number, inset: number, cell: number, least: number, most: number): number {
  return Math.min(Math.max(Math.floor((width - inset) / cell), least), most)
}

/** The same as styles of a grid: it follows the width of the container that it stands in. */
export function tileGridColumns(inset: number, cell: number, least: number, most: number) {
  const columns = (count: number) => ({ gridTemplateColumns: `repeat(${count}, minmax(0, 1fr))` })
  const wider = Array.from({ length: most - least }, (_, index) => {
    const count = least + 1 + index
    return [`@container (min-width: ${inset + count * cell}px)`, columns(count)]
  })
  return { ...columns(least), ...Object.fromEntries(wider) }
}
