import { Box } from '@mui/material'
import { useStore } from '../../ui/use-store'
import { effectiveGridOpacity, isPhotographVisible, tracingImageProvider } from '../state/tracing-image'
import { DragGhost } from './drag-ghost'
import { EditorGridView } from './editor-grid-view'
import { TracingImageLayer } from './tracing-image-layer'

/** The grid with the tracing photograph. Touches go to the photograph while it can be moved. */
export function CanvasLayers() {
  const tracing = useStore(tracingImageProvider)
  return (
    <Box sx={layersStyle}>
      <TracingImageLayer />
      <Box
        sx={{
          position: 'absolute',
          inset: 0,
          zIndex: tracing.isOnTop ? -1 : 0,
          opacity: effectiveGridOpacity(tracing),
          pointerEvents: isPhotographVisible(tracing) && !tracing.isLocked ? 'none' : 'auto',
        }}
      >
        <EditorGridView />
      </Box>
      <DragGhost />
    </Box>
  )
}

/**
 * Numbers and legend are painted in dark colours, so the system's high-contrast mode must not replace the background.
 */
const layersStyle = {
  position: 'absolute',
  inset: 0,
  overflow: 'hidden',
  isolation: 'isolate',
  background: 'var(--page)',
  forcedColorAdjust: 'none',
} as const
