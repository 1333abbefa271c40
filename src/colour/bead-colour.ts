import type { Argb } from './argb'

export type BeadFinish =
  'Matte' | 'Metallic' | 'Ceylon' | 'Lined' | 'Galvanized' | 'Plated' | 'AB' | 'Opaque' | 'Custom' | 'Rainbow'

/** A bead that can be bought, or that the user mixed: what Orvane shows, counts, prints and matches. */
export interface BeadColorData {
  readonly colour: Argb
  readonly code: string
  readonly name: string
  readonly brand: string
  readonly finish: BeadFinish
}

/** A row of a brand's catalogue. */
export interface CatalogColor {
  readonly colour: Argb
  readonly code: string
  readonly name: string
}
