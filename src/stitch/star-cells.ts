import type { SideProfile } from './side-profile'

/**
 * The opposite bead within one side of a warped square: the first line mirrors the last one before the corner bead, and
 * so on. The corner bead mirrors itself.
 */
export function mirrorTemplateIndex({ starts, counts }: SideProfile, index: number): number {
  const line = starts.findLastIndex((start) => start <= index)
  const cornerLine = counts.length - 1
  if (line === cornerLine) return index
  return starts[cornerLine - 1 - line] + index - starts[line]
}
