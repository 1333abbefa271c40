/*
 * Shows the scratch grid in a frame and connects that frame to the stores. When the frame starts,
 * startScratchGrid fits the view, draws the grid and attaches gestures and bead drops, and the
 * function it returns detaches them again. The spoken bead and the button that clears the
 * selection are ordinary components that follow the same stores.
 */
import { Box, IconButton, Tooltip } from '@mui/material'
import { noBead } from '../../basics/argb'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { createGridLayers } from '../painters/grid-layers'
import { acceptBeads } from '../view/bead-drag'
import type { CanvasElements } from '../view/grid-canvas'
import { GridFrame, SpokenBead } from '../view/grid-frame'
import { handleGridGestures } from '../view/grid-gestures'
import { type GridOnScreen, showGrid } from '../view/grid-on-screen'
import { scratchActions } from './scratch-actions'
import { dropOnScratchGrid, handleScratchKey, touchedScratch } from './scratch-gestures'
import {
  clearScratchSelection,
  scratchGridProvider,
  scratchSelectionProvider,
  scratchSelectMode,
} from './scratch-grid-store'
import { scratchPaneProvider } from './scratch-pane'
import { fitScratchView, scratchCanvas, scratchCursor, scratchOverlay, shownScratch } from './scratch-view'

/** The canvas of the scratch grid. It ignores touches while the window is being moved. */
export function ScratchCanvas() {
  const selects = useStore(scratchSelectMode)
  const isArranging = useStore(scratchPaneProvider, ({ mode }) => mode === 'arrange')
  return (
    <Box
      inert={isArranging}
      sx={{
        position: 'absolute',
        inset: 0,
        background: ({ palette }) => (selects ? palette.action.hover : 'transparent'),
      }}
    >
      <GridFrame
        name={translateKey('clipboard.title')}
        keys={translateKey('clipboard.keys')}
        source="scratch"
        start={startScratchGrid}
        onKey={handleScratchKey}
      >
        <BeadAtCursor />
      </GridFrame>
      <ClearSelectionButton />
    </Box>
  )
}

function startScratchGrid({ cursor, ...elements }: CanvasElements): () => void {
  const { frame } = elements
  // Measures the frame on each call, so the observer and both store subscriptions can share this
  // function.
  const refit = () => fitScratchView({ width: frame.clientWidth, height: frame.clientHeight })
  const size = new ResizeObserver(refit)
  const shown: GridOnScreen = {
    grid: shownScratch,
    overlay: scratchOverlay,
    canvas: scratchCanvas,
    // Pairs the cursor element with the bead at the keyboard cursor, or with null while there is
    // no cursor. The state is read at each call, so the mark follows the cursor.
    marks: (canvas) => {
      const bead = scratchCursor.getState()
      return [[cursor, bead && canvas.beadOf(bead, bead)]]
    },
  }
  // Fits once before showGrid, so that the view already suits the frame when the grid is first
  // shown.
  refit()
  size.observe(frame)
  // Each entry is a function that ends one connection. Anything added here is cleaned up with the
  // rest, whereas a subscription made outside the list would outlive the frame.
  const stops = [
    showGrid(elements, shown, createGridLayers),
    handleGridGestures(frame, touchedScratch),
    acceptBeads(frame, dropOnScratchGrid(frame)),
    scratchGridProvider.subscribe(refit),
    scratchPaneProvider.subscribe(refit),
    () => size.disconnect(),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function ClearSelectionButton() {
  const hasSelection = useStore(scratchSelectionProvider, ({ size }) => size > 0)
  const label = translateKey('clipboard.tooltip.clear_selection')
  const Icon = scratchActions.clear_selection
  // Without a selection this is false, which React renders as nothing.
  return (
    hasSelection && (
      <Tooltip title={label}>
        <IconButton
          aria-label={label}
          onClick={clearScratchSelection}
          sx={({ palette: { scheme } }) => ({
            position: 'absolute',
            top: 8,
            insetInlineEnd: 8,
            background: scheme.surfaceContainerHigh,
            '&:hover': { background: scheme.primaryContainer },
          })}
        >
          <Icon />
        </IconButton>
      </Tooltip>
    )
  )
}

function BeadAtCursor() {
  const cursor = useStore(scratchCursor)
  // Falls back to no bead when there is no cursor, when the scratch grid is closed, or when the
  // cursor lies outside the grid, for example because an added row was undone.
  const colour = useStore(scratchGridProvider, (scratch) =>
    cursor ? (scratch?.grid[cursor.row]?.[cursor.column] ?? noBead) : noBead,
  )
  return <SpokenBead cell={cursor} colour={colour} />
}
