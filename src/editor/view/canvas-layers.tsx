import { Box } from '@mui/material'
import { useStore } from '../../ui/use-store'
import { isPhotographSeen, seenGridOpacity, tracingImageProvider } from '../state/tracing-image'
import { DragGhost } from './drag-ghost'
import { EditorGridView } from './editor-grid-view'
import { TracingImageLayer } from './tracing-image-layer'

/** The grid with the tracing photograph. Touches go to the photograph while it can be moved. */
export function CanvasLayers() {
  const tracing = useStore(tracingImageProvider)
  return (
    <Box sx={drawingTable}>
      <TracingImageLayer />
      <Box
        sx={{
          position: 'absolute',
          inset: 0,
          zIndex: tracing.isOnTop ? -1 : 0,
          opacity: seenGridOpacity(tracing),
          pointerEvents: isPhotographSeen(tracing) && !tracing.isLocked ? 'none' : 'auto',
        }}
      >
        <EditorGridView />
      </Box>
      <DragGhost />
    </Box>
  )
}

/** Numbers and legend are written in dark letters, whatever colours the system puts in place of the page's. */
const drawingTable = {
  position: 'absolute',
  inset: 0,
  overflow: 'hidden',
  isolation: 'isolate',
  background: 'var(--page)',
  forcedColorAdjust: 'none',
} as const
