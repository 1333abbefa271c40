import { useCallback, useSyncExternalStore } from 'react'
import type { Watchable } from '../basics/store'

/** The state of a store, or what a view needs of it. The view is drawn anew when that is another value. */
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
