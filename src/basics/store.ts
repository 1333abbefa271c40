import { computed, effect, signal, untracked } from '@preact/signals-core'

/** A value that others read at any time and hear of when it changes. */
export interface Watchable<State> {
  getState(): State
  subscribe(listener: (state: State, before: State) => void): () => void
}

/** A value that changes in place of itself, never within itself. */
export interface Store<State> extends Watchable<State> {
  getInitialState(): State
  /** Of a record, the fields that change; with `replace`, and for any other value, all of it. */
  setState(change: Change<State>, replace?: boolean): void
}

type Change<State> = State | Partial<State> | ((state: State) => State | Partial<State>)

export function createStore<State>(initial: State): Store<State> {
  const held = signal(initial)
  const listeners = new Set<(state: State, before: State) => void>()
  return {
    getState: () => held.value,
    getInitialState: () => initial,
    setState(change, replace = false) {
      const before = held.peek()
      const next = change instanceof Function ? change(before) : change
      const state = (replace || !isPlainRecord(next) ? next : { ...before, ...next }) as State
      if (Object.is(state, before)) return
      held.value = state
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

/** What follows from stores, computed when one of them has changed and heard of when the answer is another one. */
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

/** Reads when it is asked to, and tells once when something that it looked at has changed since. */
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

/** Calls the listener after each change of any store that `read` looks at. The answer ends it. */
export function watchReads(read: () => unknown, listener: () => void): () => void {
  let isWatching = false
  return effect(() => {
    read()
    if (isWatching) untracked(listener)
    isWatching = true
  })
}
