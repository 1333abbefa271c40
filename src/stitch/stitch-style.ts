/** The supported stitches. Designs store these names. */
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
