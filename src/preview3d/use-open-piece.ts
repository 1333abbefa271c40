import { useEffect, useState } from 'react'
import { openPiece } from '../editor/state/open-piece'
import { hasOpenWork, restoreEditorWorkingState } from '../editor/state/working-state'
import type { Piece } from '../stitch/piece'

/** The design of the editor as it is now, also after the page was loaded anew. Null until it is back. */
export function useOpenPiece(): Piece | null {
  const [piece, setPiece] = useState(() => (hasOpenWork() ? openPiece() : null))
  useEffect(() => {
    if (!hasOpenWork()) void restoreEditorWorkingState().finally(() => setPiece(openPiece()))
  }, [])
  return piece
}
