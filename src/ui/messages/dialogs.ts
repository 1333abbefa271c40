import type { ReactNode } from 'react'
import { createStore } from '../../basics/store'

/** Draws a dialog's content. Calling `close` ends the dialog with an answer, or without one. */
type DialogView<T> = (close: (answer?: T) => void) => ReactNode

interface OpenDialog {
  readonly id: number
  readonly view: DialogView<never>
  readonly close: (answer?: unknown) => void
}

export const openDialogs = createStore<readonly OpenDialog[]>([])

let lastId = 0

/** Opens a dialog over everything else and waits for its answer: undefined when it was dismissed. */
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

/** For an action that ends with its dialog. While that is loaded or open, another tap does nothing. */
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
