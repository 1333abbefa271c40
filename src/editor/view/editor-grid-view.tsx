import { Box } from '@mui/material'
import { useEffect, useId, useRef } from 'react'
import { useStore } from 'zustand'
import { noBead } from '../../colour/argb'
import { beadLabel } from '../../colour/bead-labels'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { createGridLayers } from '../painters/grid-layers'
import { gridProvider } from '../state/grid-store'
import { acceptBeads, beadDragProvider } from './bead-drag'
import { cellCursor, handleGridKey } from './cell-cursor'
import { showOpenGrid } from './grid-canvas'
import { dropOnGrid } from './grid-drop-target'
import { followFingers } from './grid-gestures'

/** The grid that people paint on. It fills its place; while a finger moves, nothing here is rendered anew. */
export function EditorGridView() {
  const frame = useRef<HTMLDivElement>(null)
  const beads = useRef<HTMLCanvasElement>(null)
  const overlay = useRef<HTMLCanvasElement>(null)
  const cursor = useRef<HTMLDivElement>(null)
  const glow = useRef<HTMLDivElement>(null)
  const keys = useId()

  useEffect(() => {
    const elements = {
      frame: frame.current!,
      beads: beads.current!,
      overlay: overlay.current!,
      cursor: cursor.current!,
      glow: glow.current!,
    }
    const stops = [
      showOpenGrid(elements, createGridLayers),
      followFingers(elements.frame),
      acceptBeads(elements.frame, dropOnGrid(elements.frame)),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])

  const isLifted = useStore(beadDragProvider, (drag) => drag?.content.source === 'main')
  const isTarget = useStore(beadDragProvider, (drag) => drag !== null && drag.over === frame.current)

  return (
    <Box
      ref={frame}
      role="application"
      aria-label={translateKey('canvas.name')}
      aria-describedby={keys}
      tabIndex={0}
      onKeyDown={(event) => {
        const isShortcut = event.ctrlKey || event.metaKey || event.altKey
        if (!isShortcut && handleGridKey(event.key)) event.preventDefault()
      }}
      onContextMenu={(event) => event.preventDefault()}
      dir="ltr"
      sx={{
        position: 'absolute',
        inset: 0,
        overflow: 'hidden',
        touchAction: 'none',
        userSelect: 'none',
        WebkitTouchCallout: 'none',
        WebkitTapHighlightColor: 'transparent',
        outline: 'none',
        '& > canvas': { position: 'absolute', inset: 0, width: '100%', height: '100%' },
        '& > .mark': { position: 'absolute', left: '50%', top: '50%', pointerEvents: 'none' },
        '& > .cursor': { outline: '2px solid #fff', boxShadow: '0 0 0 4px #1565c0' },
        '&:not(:focus) > .cursor': { display: 'none' },
      }}
    >
      <canvas ref={beads} aria-hidden style={{ opacity: isLifted ? 0.6 : 1 }} />
      <canvas ref={overlay} aria-hidden />
      <div ref={cursor} className="mark cursor" hidden />
      <div ref={glow} className="mark" hidden />
      {isTarget && <Box sx={{ position: 'absolute', inset: 0, border: '2px solid #ffc107' }} />}
      <Box sx={onlySpoken}>
        <span id={keys}>{translateKey('canvas.keys')}</span>
        <SpokenBead />
      </Box>
    </Box>
  )
}

const onlySpoken = { position: 'absolute', width: 1, height: 1, overflow: 'hidden', clipPath: 'inset(50%)' }

/** Tells those who cannot see the grid where the cursor stands, and what lies there. */
function SpokenBead() {
  const cursor = useStore(cellCursor)
  const colour = useStore(gridProvider, ({ grid }) => (cursor && grid[cursor.row]?.[cursor.column]) ?? noBead)
  const bead = colour === noBead ? translateKey('canvas.no_bead') : beadLabel(colour)
  return (
    <span role="status">
      {cursor &&
        fillPlaceholders(translateKey('canvas.bead'), {
          row: cursor.row + 1,
          column: cursor.column + 1,
          bead,
        })}
    </span>
  )
}
