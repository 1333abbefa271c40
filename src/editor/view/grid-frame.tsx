import { Box } from '@mui/material'
import { type KeyboardEvent, type ReactNode, useId, useLayoutEffect, useRef } from 'react'
import { type Argb, noBead } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import { beadLabel } from '../../colour/bead-labels'
import { colorDatabase } from '../../colour/colour-database'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import type { ClipboardContent } from '../state/clipboard-content'
import { beadDragProvider } from './bead-drag'
import type { CanvasElements } from './grid-canvas'

interface GridFrameProps {
  readonly name: string
  /** The keyboard help for screen readers. */
  readonly keys: string
  /** Identifies this grid as the source of beads that are dragged out of it. */
  readonly source: ClipboardContent['source']
  /** Shows the grid and enables gestures. Returns the function that stops both. */
  readonly start: (elements: CanvasElements) => () => void
  /** Returns true when the grid has used the key. */
  readonly onKey: (event: KeyboardEvent) => boolean
  /** The bead at the cursor as text, for screen readers. */
  readonly children: ReactNode
}

/** The container of a grid. It fills its parent and does not re-render during gestures. */
export function GridFrame({ name, keys, source, start, onKey, children }: GridFrameProps) {
  const frame = useRef<HTMLDivElement>(null)
  const beads = useRef<HTMLCanvasElement>(null)
  const overlay = useRef<HTMLCanvasElement>(null)
  const cursor = useRef<HTMLDivElement>(null)
  const glow = useRef<HTMLDivElement>(null)
  const keysId = useId()

  // A layout effect, because its cleanup must run before the next frame, when the grid may no longer exist.
  useLayoutEffect(
    () =>
      start({
        frame: frame.current!,
        beads: beads.current!,
        overlay: overlay.current!,
        cursor: cursor.current!,
        glow: glow.current!,
      }),
    [start],
  )

  const isLifted = useStore(beadDragProvider, (drag) => drag?.content.source === source)
  const isTarget = useStore(beadDragProvider, (drag) => drag !== null && drag.over === frame.current)

  return (
    <Box
      ref={frame}
      role="application"
      aria-label={name}
      aria-describedby={keysId}
      tabIndex={0}
      onKeyDown={(event) => {
        const isShortcut = event.ctrlKey || event.metaKey || event.altKey
        if (!isShortcut && onKey(event)) event.preventDefault()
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
        '&:focus': { outline: 'none' },
        '&:focus-visible': { outline: '2px solid', outlineColor: 'primary.main', outlineOffset: '-2px' },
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
      <Box sx={visuallyHidden}>
        <span id={keysId}>{keys}</span>
        <span role="status">{children}</span>
      </Box>
    </Box>
  )
}

const visuallyHidden = {
  position: 'absolute',
  width: 1,
  height: 1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
}

interface SpokenBeadProps {
  /** The cell at the cursor. */
  readonly cell: CellReference | null
  readonly colour: Argb
}

export function SpokenBead({ cell, colour }: SpokenBeadProps) {
  useStore(colorDatabase) // bead names appear when the catalogues have loaded
  if (!cell) return null
  const bead = colour === noBead ? translateKey('canvas.no_bead') : beadLabel(colour)
  return fillPlaceholders(translateKey('canvas.bead'), { row: cell.row + 1, column: cell.column + 1, bead })
}
