import { Box } from '@mui/material'
import { useStore } from '../../ui/use-store'
import { tracingImageProvider } from '../state/tracing-image'
import { DragGhost } from './drag-ghost'
import { EditorGridView } from './editor-grid-view'
import { TracingImageLayer } from './tracing-image-layer'

/** The grid and the photograph that is painted after. Touches go to the photograph while it can be moved. */
export function CanvasLayers() {
  const { isVisible, imageBytes, isLocked, isOnTop, gridOpacity } = useStore(tracingImageProvider)
  const isPhotographSeen = isVisible && imageBytes !== null
  return (
    <Box sx={{ position: 'absolute', inset: 0, overflow: 'hidden', isolation: 'isolate' }}>
      <TracingImageLayer />
      <Box
        sx={{
          position: 'absolute',
          inset: 0,
          zIndex: isOnTop ? -1 : 0,
          opacity: isPhotographSeen ? gridOpacity : 1,
          pointerEvents: isPhotographSeen && !isLocked ? 'none' : 'auto',
        }}
      >
        <EditorGridView />
      </Box>
      <DragGhost />
    </Box>
  )
}
