import type { ReactNode } from 'react'
import { createStore } from '../../basics/store'

/** Renders the content of a dialog. `close` closes it, with or without an answer. */
type DialogView<T> = (close: (answer?: T) => void) => ReactNode

interface OpenDialog {
  readonly id: number
  readonly view: DialogView<never>
  readonly close: (answer?: unknown) => void
}

export const openDialogs = createStore<readonly OpenDialog[]>([])

let lastId = 0

/** Opens a dialog on top of everything else. Resolves to its answer, or to undefined when it was dismissed. */
export function openDialog<T>(view: DialogView<T>): Promise<T | undefined> {
  return new Promise((resolve) => {
    lastId += 1
    const id = lastId
    const close = (answer?: unknown) => {
      if (!openDialogs.getState().some((dialog) => dialog.id === id)) return
      openDialogs.setState((dialogs) => dialogs.filter((dialog) => dialog.id !== id), true)
      resolve(answer as T | undefined)
    }
    openDialogs.setState((dialogs) => [...dialogs, { id, view: view as DialogView<never>, close }], true)
  })
}

/** Wraps an action that opens a dialog. Further calls are ignored until the dialog has been closed. */
export function oneDialogAtATime<Choices extends readonly unknown[]>(
  open: (...choices: Choices) => Promise<unknown>,
): (...choices: Choices) => Promise<void> {
  let isOpen = false
  return async (...choices) => {
    if (isOpen) return
    isOpen = true
    try {
      await open(...choices)
    } finally {
      isOpen = false
    }
  }
}

export function closeAllDialogs(): void {
  for (const dialog of openDialogs.getState()) dialog.close()
}
