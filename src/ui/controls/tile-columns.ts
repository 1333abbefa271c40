/** How many tiles stand side by side: `inset` is the free space at both sides, `cell` a tile with its gap. */
export function tileColumns(width: number, inset: number, cell: number, least: number, most: number): number {
  return Math.min(Math.max(Math.floor((width - inset) / cell), least), most)
}
