import { Box, Typography } from '@mui/material'
import { useEffect, useRef, useState } from 'react'
import { UndoRedoShortcuts } from '../../app/undo-redo-shortcuts'
import { assetAddress } from '../../platform/assets'
import { ScratchDropZone } from '../scratch/scratch-drop-zone'
import { keepWorkingState } from '../state/working-state'
import { CanvasLayers } from '../view/canvas-layers'
import { ColourStrip } from './colour-strip'
import { openEditor, welcomeDesigns } from './editor-opening'
import { ToolPanelHost } from './panels/tool-panel-host'
import { EditorToolStrip } from './tool-strip'

/** Where patterns are drawn: the grid, the tools beside it, the colours below. */
export function EditorPage() {
  const [isOpen, setOpen] = useState(false)
  useEffect(() => {
    void openEditor().then(() => setOpen(true))
    return keepWorkingState()
  }, [])

  return (
    <Box component="main" sx={pageStyles}>
      <UndoRedoShortcuts />
      {isOpen && (
        <>
          <Canvas />
          <Box sx={{ gridArea: 'tools', minHeight: 0 }}>
            <EditorToolStrip />
          </Box>
          <Box sx={{ gridArea: 'panel', minWidth: 0 }}>
            <ToolPanelHost />
          </Box>
          <Box sx={{ gridArea: 'colours', minWidth: 0 }}>
            <ColourStrip />
          </Box>
        </>
      )}
    </Box>
  )
}

const pageStyles = {
  position: 'fixed',
  inset: 0,
  display: 'grid',
  gridTemplateColumns: 'minmax(0, 1fr) auto',
  gridTemplateRows: 'auto minmax(0, 1fr) auto auto',
  gridTemplateAreas: '"bar bar" "canvas tools" "panel panel" "colours colours"',
  // Wide screens have room for the tools beside everything else.
  '@media (min-width: 900px)': {
    gridTemplateAreas: '"bar bar" "canvas tools" "panel tools" "colours tools"',
  },
  paddingTop: 'env(safe-area-inset-top)',
  paddingBottom: 'env(safe-area-inset-bottom)',
  paddingInline: 'env(safe-area-inset-left) env(safe-area-inset-right)',
} as const

function Canvas() {
  const view = useRef<HTMLDivElement>(null)
  useEffect(() => welcomeDesigns(view.current!), [])
  return (
    <Box ref={view} sx={{ gridArea: 'canvas', position: 'relative', minWidth: 0, overflow: 'hidden' }}>
      <Wordmark />
      <CanvasLayers />
      <ScratchDropZone />
    </Box>
  )
}

/** Lies below the grid, where nothing is drawn. */
function Wordmark() {
  return (
    <Box
      aria-hidden
      dir="ltr"
      sx={{ position: 'absolute', top: 10, left: 10, display: 'flex', gap: 1, alignItems: 'center' }}
    >
      <img src={assetAddress('assets/vector_logo_needle.png')} alt="" height={24} />
      <Typography sx={{ fontSize: 20, fontWeight: 700 }}>Orvane®</Typography>
    </Box>
  )
}
