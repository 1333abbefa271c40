import { createStore } from '../basics/store'
import type { StitchStyle } from '../stitch/stitch-style'

/** The input for a product picture. */
export interface SourcePicture {
  readonly picture: Uint8Array<ArrayBuffer>
  /** The size of the finished piece, if it was measured. */
  readonly sizeCm?: { readonly width: number; readonly height: number }
  /** Set when the picture shows a design and not a photograph. */
  readonly stitch?: StitchStyle
}

/** The picture with which the product editor was opened. Null after a reload. */
export const sourcePicture = createStore<SourcePicture | null>(null)
