/** How the beads are sewn together. Designs store the word itself. */
export const stitchStyles = [
  'loom',
  'peyote',
  'brick',
  'triangle',
  'crochet',
  'herringbone',
  'warpedSquare',
] as const

export type StitchStyle = (typeof stitchStyles)[number]
