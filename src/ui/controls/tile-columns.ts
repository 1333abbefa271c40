/** The number of tiles per row: `inset` is the margin on both sides, `cell` the width of a tile with its gap. */
export function tileColumns(width: number, inset: number, cell: number, least: number, most: number): number {
  return Math.min(Math.max(Math.floor((width - inset) / cell), least), most)
}

/** The same calculation in CSS, for a grid that follows the width of its container. */
export function tileGridColumns(inset: number, cell: number, least: number, most: number) {
  const columns = (count: number) => ({ gridTemplateColumns: `repeat(${count}, minmax(0, 1fr))` })
  const wider = Array.from({ length: most - least }, (_, index) => {
    const count = least + 1 + index
    return [`@container (min-width: ${inset + count * cell}px)`, columns(count)]
  })
  return { ...columns(least), ...Object.fromEntries(wider) }
}
