import { computed, effect, signal, untracked } from '@preact/signals-core'

/** A readable value with change listeners. */
export interface Watchable<State> {
  getState(): State
  subscribe(listener: (state: State, before: State) => void): () => void
}

/** Holds an immutable value: an update replaces it. */
export interface Store<State> extends Watchable<State> {
  getInitialState(): State
  /** Merges the fields into a record. With `replace`, or for a value that is no record, replaces the whole state. */
  setState(change: Change<State>, replace?: boolean): void
}

type Change<State> = State | Partial<State> | ((state: State) => State | Partial<State>)

export function createStore<State>(initial: State): Store<State> {
  const current = signal(initial)
  const listeners = new Set<(state: State, before: State) => void>()
  return {
    getState: () => current.value,
    getInitialState: () => initial,
    setState(change, replace = false) {
      const before = current.peek()
      const next = change instanceof Function ? change(before) : change
      const state = (replace || !isPlainRecord(next) ? next : { ...before, ...next }) as State
      if (Object.is(state, before)) return
      current.value = state
      for (const listener of listeners) untracked(() => listener(state, before))
    },
    subscribe(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
}

const isPlainRecord = (value: unknown) =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

/** A value computed from stores. Listeners are called only when the result changes. */
export function derived<Value>(compute: () => Value): Watchable<Value> {
  const value = computed(compute)
  return {
    getState: () => value.value,
    subscribe(listener) {
      let before = value.peek()
      return watchReads(
        () => value.value,
        () => {
          const now = value.peek()
          const last = before
          before = now
          listener(now, last)
        },
      )
    },
  }
}

/** Tracks the stores that `read` uses, and calls `changed` once when one of them changes. */
export function watchedRead<Value>(read: () => Value, changed: () => void) {
  let stop = () => {}
  return {
    read(): Value {
      stop()
      let value: Value
      let hasRead = false
      stop = effect(() => {
        if (hasRead) return untracked(changed)
        hasRead = true
        value = read()
      })
      return value!
    },
    stop: () => stop(),
  }
}

/** Calls the listener after each change of a store that `read` uses. Returns the function that stops it. */
export function watchReads(read: () => unknown, listener: () => void): () => void {
  let isWatching = false
  return effect(() => {
    read()
    if (isWatching) untracked(listener)
    isWatching = true
  })
}
