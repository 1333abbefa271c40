import { createStore } from 'zustand/vanilla'

/** What the editor shows of a star: one of its faces, or a single warped square laid open. */
export interface StarLens {
  readonly shows: 'front' | 'back' | 'warpedSquare'
  /** Which square, counted from 0. */
  readonly square: number
}

export const starLensProvider = createStore<StarLens>(() => ({ shows: 'front', square: 0 }))
