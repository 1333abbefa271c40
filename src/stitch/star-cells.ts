import type { SideProfile } from './side-profile'

/**
 * The bead of a warped square's side that lies opposite: the first line faces the last but one, and so on.
 * The corner bead faces itself.
 */
export function mirrorTemplateIndex({ starts, counts }: SideProfile, index: number): number {
  const line = starts.findLastIndex((start) => start <= index)
  const cornerLine = counts.length - 1
  if (line === cornerLine) return index
  return starts[cornerLine - 1 - line] + index - starts[line]
}
