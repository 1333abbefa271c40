import type { Argb } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'

/** A photograph under or over the grid, to paint after. */
export interface TracingImageState {
  readonly isVisible: boolean
  readonly opacity: number
  readonly imageBytes: Uint8Array | null
  /** It moves and grows with the grid. */
  readonly isLocked: boolean
  readonly gridOpacity: number
  readonly isOnTop: boolean
  readonly stretchX: number
  readonly stretchY: number
  /** In which direction two fingers stretch it at the moment. */
  readonly stretchMode: 'none' | 'vertical' | 'horizontal'
  /** Where the eye dropper touched it last, and what it found there. */
  readonly sample: { readonly point: Point; readonly colour: Argb } | null
}

export const tracingImageProvider = createStore<TracingImageState>({
  isVisible: false,
  opacity: 1,
  imageBytes: null,
  isLocked: false,
  gridOpacity: 1,
  isOnTop: false,
  stretchX: 1,
  stretchY: 1,
  stretchMode: 'none',
  sample: null,
})
