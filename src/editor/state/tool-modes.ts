import { createStore } from 'zustand/vanilla'

export type GridLocationOperation = 'insertRow' | 'insertColumn' | 'removeRow' | 'removeColumn'

/** What the next touch of the grid does to its row or column. */
export const gridLocationOperationProvider = createStore<GridLocationOperation | null>(() => null)
