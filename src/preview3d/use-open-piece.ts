import { useEffect, useState } from 'react'
import { openPiece } from '../editor/state/open-piece'
import { editorWindow, takeEditor } from '../editor/state/session-keeper'
import { hasOpenWork, restoreEditorWorkingState } from '../editor/state/working-state'
import type { Piece } from '../stitch/piece'

/**
 * The design of the editor as it is now, also after the page was loaded anew or another window has taken the editor. Null
 * until it is back.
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
