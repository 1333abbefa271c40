import { Box } from '@mui/material'
import type { ReactNode } from 'react'
import { useStore } from '../../ui/use-store'
import { tracingImageProvider } from '../state/tracing-image'
import { DragGhost } from './drag-ghost'
import { EditorGridView } from './editor-grid-view'

interface CanvasLayersProps {
  /** Lies under the grid, or over it when the user wants it there. */
  readonly photograph?: ReactNode
}

/** The grid and the photograph that is painted after. Touches go to the photograph while it can be moved. */
export function CanvasLayers({ photograph }: CanvasLayersProps) {
  const { isVisible, imageBytes, isLocked, isOnTop, gridOpacity } = useStore(tracingImageProvider)
  const isPhotographMoved = isVisible && imageBytes !== null && !isLocked
  return (
    <Box sx={{ position: 'absolute', inset: 0, overflow: 'hidden', isolation: 'isolate' }}>
      {photograph}
      <Box
        sx={{
          position: 'absolute',
          inset: 0,
          zIndex: isOnTop ? -1 : 0,
          opacity: gridOpacity,
          pointerEvents: isPhotographMoved ? 'none' : 'auto',
        }}
      >
        <EditorGridView />
      </Box>
      <DragGhost />
    </Box>
  )
}
