import { createStore } from '../basics/store'
import type { PhotoColorSource } from '../colour/colour-sources'

/** Matches appear by themselves when a colour is picked. */
export const autoShowMatchesProvider = createStore<boolean>(true)

export const matchCountProvider = createStore<number>(5)

/** Where matches are looked for. */
export const huefindPaletteSourceProvider = createStore<PhotoColorSource>('miyuki')
