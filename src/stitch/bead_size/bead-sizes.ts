export const beadShapes = ['delica', 'round'] as const
export type BeadShape = (typeof beadShapes)[number]

export const beadSizeSources = ['builtin', 'custom', 'imported', 'legacy'] as const
export type BeadSizeSource = (typeof beadSizeSources)[number]

/** The physical bead of one design. */
export interface DesignBeadSize {
  readonly entryId: string | null
  readonly label: string
  readonly brand: string | null
  readonly widthMm: number
  readonly heightMm: number
  readonly shape: BeadShape
  readonly source: BeadSizeSource
  readonly version: number
}

/** For designs without a readable bead size. New designs store the catalogue's 1.27 mm instead. */
export const defaultDesignBeadSize: DesignBeadSize = {
  entryId: 'builtin_miyuki_delica_11_0',
  label: '11/0',
  brand: 'Miyuki',
  widthMm: 1.24,
  heightMm: 1.6,
  shape: 'delica',
  source: 'builtin',
  version: 2,
}
