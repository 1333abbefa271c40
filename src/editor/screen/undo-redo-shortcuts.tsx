import { useEffect } from 'react'
import { openDialogs } from '../../ui/messages/dialogs'
import { redo, undo } from '../state/undo-steps'

const shortcuts: Readonly<Record<string, () => void>> = { z: undo, y: redo }

/** While it is rendered, Control (Command on a Mac) with Z and Y undoes and redoes. */
export function UndoRedoShortcuts() {
  useEffect(() => {
    document.addEventListener('keydown', onKeyDown)
    return () => document.removeEventListener('keydown', onKeyDown)
  }, [])
  return null
}

function onKeyDown(event: KeyboardEvent): void {
  const isShortcut = event.ctrlKey !== event.metaKey && !event.shiftKey && !event.altKey
  const isForEditor = openDialogs.getState().length === 0 && !isTextField(event.target as HTMLElement)
  const run = shortcuts[letterOf(event)]
  if (!isShortcut || !isForEditor || !run) return
  event.preventDefault()
  run()
}

/** The Latin letter on the key, even when the keyboard layout has another script. */
function letterOf({ key, code }: KeyboardEvent): string {
  return /^[a-z]$/i.test(key) ? key.toLowerCase() : code.replace('Key', '').toLowerCase()
}

function isTextField(element: HTMLElement): boolean {
  return (
    element.isContentEditable || element.matches('input:not([type=range], [type=checkbox]), textarea, select')
  )
}
