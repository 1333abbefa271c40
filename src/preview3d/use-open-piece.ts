import { useEffect, useState } from 'react'
import { editorWindow, takeEditor } from '../editor/state/editor-lock'
import { openPiece } from '../editor/state/open-piece'
import { hasOpenWork, restoreEditorWorkingState } from '../editor/state/working-state'
import type { Piece } from '../stitch/piece'

/**
 * The design that is open in the editor. Restores it after a reload, or when another window has taken over the editor.
 * Null until it is restored.
 */
export function useOpenPiece(): Piece | null {
  const [piece, setPiece] = useState(() => (hasOpenWork() ? openPiece() : null))
  useEffect(() => {
    const restore = () => void restoreEditorWorkingState().finally(() => setPiece(openPiece()))
    if (!hasOpenWork()) void takeEditor().then(restore)
    return editorWindow.subscribe((place) => {
      if (place === 'another') restore()
    })
  }, [])
  return piece
}
