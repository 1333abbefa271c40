import { createStore } from '../basics/store'
import type { StitchStyle } from '../stitch/stitch-style'

/** What a product picture is made from. */
export interface SourcePicture {
  readonly picture: Uint8Array<ArrayBuffer>
  /** Of the finished piece, where it was measured. */
  readonly sizeCm?: { readonly width: number; readonly height: number }
  /** Where the picture shows a design and not a photograph. */
  readonly stitch?: StitchStyle
}

/** The one that the page for product pictures was opened with. Gone after a reload. */
export const sourcePicture = createStore<SourcePicture | null>(null)
