import { createStore } from '../basics/store'
import type { PhotoColorSource } from '../colour/colour-sources'

/** Whether matches appear when a colour is picked. */
export const autoShowMatchesProvider = createStore<boolean>(true)

export const matchCountProvider = createStore<number>(5)

/** The palette in which matches are searched. */
export const huefindPaletteSourceProvider = createStore<PhotoColorSource>('miyuki')
