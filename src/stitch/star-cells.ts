import type { SideProfile } from './side-profile'

/**
 * The bead opposite in a warped square's side: the first line mirrors the last but one, and so on. The corner bead
 * mirrors itself.
 */
export function mirrorTemplateIndex({ starts, counts }: SideProfile, index: number): number {
  const line = starts.findLastIndex((start) => start <= index)
  const cornerLine = counts.length - 1
  if (line === cornerLine) return index
  return starts[cornerLine - 1 - line] + index - starts[line]
}
