/*
 * Shows a floating picture of the beads being dragged. React renders only the picture, from the
 * content of the drag, while the position and visibility are written straight to the element
 * whenever the drag state changes.
 */
import { Portal } from '@mui/material'
import { useEffect, useMemo, useRef } from 'react'
import { useStore } from '../../ui/use-store'
import { buildClipboardPreview, fitPreviewSize } from '../painters/clipboard-cells'
import { beadDragProvider } from './bead-drag'
import { ClipboardPreviewBox } from './clipboard-preview'

/** Draws the dragged beads under the finger while no grid shows them. */
export function DragGhost() {
  const content = useStore(beadDragProvider, (drag) => drag?.content)
  const preview = useMemo(() => content && buildClipboardPreview(content), [content])
  const ghost = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const follow = () => {
      const drag = beadDragProvider.getState()
      // The drag may have ended while the element still exists, or the element may not be mounted.
      if (!drag || !ghost.current) return
      // The second translate centres the picture on the finger: at x 300, a ghost 100 pixels wide
      // reaches from 250 to 350.
      ghost.current.style.transform = `translate(${drag.at.x}px, ${drag.at.y}px) translate(-50%, -50%)`
      ghost.current.style.visibility = drag.isPreviewed ? 'hidden' : 'visible'
    }
    // The subscription only reports later changes, so the current position is applied once by
    // hand.
    follow()
    return preview ? beadDragProvider.subscribe(follow) : undefined
  }, [preview])

  if (!preview) return null
  return (
    <Portal>
      <div ref={ghost} aria-hidden style={ghostStyle}>
        <ClipboardPreviewBox
          preview={preview}
          displaySize={fitPreviewSize(preview, 180)}
          background="rgb(0 0 0 / 0.28)"
          border="rgb(255 193 7 / 0.59)"
        />
      </div>
    </Portal>
  )
}

/**
 * The position is fixed at the top left corner, so that the translation in pixels equals the
 * position in the window. Without pointerEvents 'none' the ghost would lie between the finger and
 * what is below it.
 */
const ghostStyle = {
  position: 'fixed',
  left: 0,
  top: 0,
  // above panels and windows
  zIndex: 2000,
  lineHeight: 0,
  borderRadius: 4,
  boxShadow: '0 4px 12px rgb(0 0 0 / 0.35)',
  pointerEvents: 'none',
} as const
