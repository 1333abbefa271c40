import { useCallback, useSyncExternalStore } from 'react'
import type { Watchable } from '../basics/store'

/** The state of a store, or the part that `select` returns. The component renders again when that value changes. */
export function useStore<State>(store: Watchable<State>): State
export function useStore<State, Slice>(store: Watchable<State>, select: (state: State) => Slice): Slice
export function useStore<State>(
  store: Watchable<State>,
  select: (state: State) => unknown = (state) => state,
) {
  return useSyncExternalStore(
    store.subscribe,
    useCallback(() => select(store.getState()), [store, select]),
  )
}
