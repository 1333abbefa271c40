/** An immutable undo history. The newest entries are last. */
export interface History<T> {
  readonly undo: readonly T[]
  readonly redo: readonly T[]
}

interface HistoryStep<T> {
  readonly state: T
  readonly history: History<T>
}

/** The functions of a history with this maximum number of steps. */
export function createHistory<T>(limit: number) {
  const empty: History<T> = { undo: [], redo: [] }
  return {
    empty,

    /** Called before a change with the state that it will replace. */
    record({ undo }: History<T>, state: T): History<T> {
      return { undo: [...undo, state].slice(-limit), redo: [] }
    },

    undo({ undo, redo }: History<T>, present: T): HistoryStep<T> | null {
      const state = undo.at(-1)
      return state === undefined
        ? null
        : { state, history: { undo: undo.slice(0, -1), redo: [...redo, present] } }
    },

    redo({ undo, redo }: History<T>, present: T): HistoryStep<T> | null {
      const state = redo.at(-1)
      return state === undefined
        ? null
        : { state, history: { undo: [...undo, present], redo: redo.slice(0, -1) } }
    },
  }
}
