/*
 * Shows the scratch grid over the editor, either docked at the edge or as a floating window; both
 * forms wrap the same `Pane`. `PaneArea` measures the available space and publishes it, and the
 * docked width and the limits of the window follow from that. Fingers, arrow keys and the resize
 * corner change the window through the functions of `scratch-window`, and it is drawn from the
 * rect in the pane store. Minimising hides a pane without unmounting it.
 */
import OpenInFull from '@mui/icons-material/OpenInFull'
import { Box, ButtonBase } from '@mui/material'
import { type KeyboardEvent, type PointerEvent, useEffect, useLayoutEffect, useRef } from 'react'
import { translateKey } from '../../ui/language/language'
import { useLayer } from '../../ui/layers'
import { isPhoneInLandscape } from '../../ui/screen-shape'
import { useStore } from '../../ui/use-store'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { acceptBeads } from '../view/bead-drag'
import { ScratchCanvas } from './scratch-canvas'
import { scratchGridProvider, scratchPaneVisible } from './scratch-grid-store'
import { ScratchHeader } from './scratch-header'
import { ScratchHint } from './scratch-hint'
import { hideScratchPane, scratchAreaProvider, scratchPaneProvider } from './scratch-pane'
import { dockedWidth, isNarrowArea, resizeCorner } from './scratch-panel-layout'
import { ScratchTools } from './scratch-tools'
import { dropOnScratch } from './scratch-transfer'
import { moveByFingers, moveWindow, resizeWindow } from './scratch-window'

/** The scratch grid, docked at the edge or as a floating window over the open grid. */
export function ScratchPanel() {
  const exists = useStore(scratchGridProvider, (scratch) => scratch !== null)
  const isWeaving = useStore(tutorialModeProvider, ({ isActive }) => isActive)
  // During the tutorial the panel is unmounted, but the grid store is not cleared here, so the
  // pane can come back afterwards.
  return exists && !isWeaving ? <PaneArea /> : null
}

function PaneArea() {
  const area = useRef<HTMLDivElement>(null)
  const isFloating = useStore(scratchPaneProvider, ({ presentation }) => presentation === 'floating')
  const isLandscape = useStore(isPhoneInLandscape)
  // A layout effect runs before the browser paints, so the area is measured before the pane is
  // first seen. Until then the store holds the size of the browser window.
  useLayoutEffect(() => {
    const element = area.current!
    const measure = () => {
      scratchAreaProvider.setState({ width: element.clientWidth, height: element.clientHeight }, true)
      moveWindow(0, 0) // the device may have been rotated, which can move the window out of view
    }
    // Measures at once, since the observer reports only later in the frame.
    measure()
    const size = new ResizeObserver(measure)
    size.observe(element)
    return () => size.disconnect()
  }, [])
  // The area itself ignores pointers and its direct children accept them, so touches beside the
  // pane reach the design. On a phone in landscape it also spans the tool panel's column. Clipping
  // keeps a floating window inside the area, while a docked pane in portrait may extend beyond it
  // to the full `100vw`.
  return (
    <Box
      ref={area}
      sx={{
        gridRow: 'canvas',
        gridColumn: isLandscape ? 'canvas / panel' : 'canvas',
        position: 'relative',
        zIndex: 2,
        overflow: isFloating || isLandscape ? 'clip' : 'visible',
        pointerEvents: 'none',
        '& > *': { pointerEvents: 'auto' },
      }}
    >
      {isFloating ? <FloatingPane /> : <DockedPane />}
    </Box>
  )
}

/** In narrow areas it covers the full width and, on a phone in portrait, the toolbar. A tap outside closes it there. */
function DockedPane() {
  const isOpen = useStore(scratchPaneVisible)
  const area = useStore(scratchAreaProvider)
  const isNarrow = isNarrowArea(area)
  const isLandscape = useStore(isPhoneInLandscape)
  // The pane counts as a layer only while it is open and covers the full width. Beside the design,
  // in wider areas, it is not one.
  useLayer(hideScratchPane, isNarrow && isOpen)
  // The closed pane stays mounted so that it can slide, and `inert` keeps focus and clicks out of
  // it meanwhile. It moves by slightly more than its width: a pane of 400 pixels shifts by −420
  // when `--reading-direction` is 1, and by 420 when it is −1.
  return (
    <>
      {isNarrow && (
        <Box
          inert={!isOpen}
          onClick={hideScratchPane}
          sx={{
            position: 'fixed',
            inset: 0,
            background: 'rgb(0 0 0 / 0.4)',
            opacity: isOpen ? 1 : 0,
            transition: 'opacity 220ms',
          }}
        />
      )}
      <Box
        inert={!isOpen}
        style={{
          width: !isNarrow ? dockedWidth(area) : isLandscape ? '100%' : '100vw',
          translate: isOpen ? 'none' : 'calc(-105% * var(--reading-direction, 1))',
        }}
        sx={{
          position: 'absolute',
          insetBlock: 0,
          insetInlineStart: 0,
          display: 'flex',
          boxShadow: isOpen ? 8 : 0,
          transition: 'translate 220ms cubic-bezier(0.2, 0, 0, 1)',
        }}
      >
        <Pane />
      </Box>
    </>
  )
}

function FloatingPane() {
  const isOpen = useStore(scratchPaneVisible)
  const { rect, mode } = useStore(scratchPaneProvider)
  const pane = useRef<HTMLDivElement>(null)
  // Attached once for the life of the window, whatever its mode. The value returned by
  // `moveByFingers` becomes the effect's cleanup.
  useEffect(() => moveByFingers(pane.current!), [])
  const isArranging = mode === 'arrange'
  // The fields of `rect` are CSS property names, so it serves directly as the style, in pixels.
  // Through `sx`, each step of a drag would generate a new class. The window can take keyboard
  // focus only while arranging, and `touchAction` stops the browser from using the gesture to
  // scroll.
  return (
    <Box
      ref={pane}
      role="group"
      aria-label={translateKey('clipboard.button.move')}
      tabIndex={isArranging ? 0 : undefined}
      onKeyDown={onArrowKey(moveWindow)}
      style={rect}
      sx={{
        position: 'absolute',
        display: isOpen ? 'flex' : 'none',
        borderRadius: 4,
        boxShadow: 8,
        overflow: 'hidden',
        touchAction: 'none',
        userSelect: 'none',
        cursor: isArranging ? 'move' : 'auto',
        outline: ({ palette }) => (isArranging ? `2px solid ${palette.primary.main}` : 'none'),
        animation: 'appear 160ms ease-out',
        '@keyframes appear': { from: { scale: '0.98', opacity: 0 } },
      }}
    >
      <Pane />
      {isArranging && <ResizeCorner />}
    </Box>
  )
}

function ResizeCorner() {
  // A ref, not state, because a new starting point needs no render.
  const from = useRef<{ readonly x: number; readonly y: number } | null>(null)
  const drag = (event: PointerEvent) => {
    // A mouse also sends moves when no button is down; these are ignored while there is no
    // starting point.
    if (!from.current) return
    resizeWindow(event.clientX - from.current.x, event.clientY - from.current.y)
    // Moves the starting point along, so that each call passes on just the latest step. From 500
    // to 510 to 525 the calls get 10 and 15, which add up to 25.
    from.current = { x: event.clientX, y: event.clientY }
  }
  const release = () => {
    from.current = null
  }
  return (
    <ButtonBase
      aria-label={translateKey('clipboard.help.resize_title')}
      onKeyDown={onArrowKey(resizeWindow)}
      onPointerDown={(event) => {
        // Capture keeps the moves coming to this small corner after the pointer has left it.
        event.currentTarget.setPointerCapture(event.pointerId)
        from.current = { x: event.clientX, y: event.clientY }
      }}
      onPointerMove={drag}
      onPointerUp={release}
      onPointerCancel={release}
      // The window's position does not depend on the reading direction.
      style={{ right: 0, bottom: 0, cursor: 'nwse-resize' }}
      sx={{ position: 'absolute', width: resizeCorner, height: resizeCorner, touchAction: 'none' }}
    >
      <OpenInFull color="primary" sx={{ fontSize: 20, rotate: '90deg' }} />
    </ButtonBase>
  )
}

/**
 * Pixels to the right and down for each key press, used both for moving and for resizing.
 */
const steps: Readonly<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-20, 0],
  ArrowRight: [20, 0],
  ArrowUp: [0, -20],
  ArrowDown: [0, 20],
}

const onArrowKey = (change: (x: number, y: number) => void) => (event: KeyboardEvent) => {
  const step = steps[event.key]
  // Key events bubble up from the controls inside the window. Without the target check, an arrow
  // key on the resize corner would resize the window and move it as well.
  if (!step || event.target !== event.currentTarget) return
  event.preventDefault()
  change(...step)
}

function Pane() {
  const pane = useRef<HTMLDivElement>(null)
  useEffect(
    () =>
      acceptBeads(pane.current!, {
        hover: () => false,
        leave: () => {},
        // Takes only beads dragged from the main grid; for others it gives false without calling
        // `dropOnScratch`.
        drop: (content) => content.source === 'main' && dropOnScratch(content),
      }),
    [],
  )
  // `containerType` makes the middle box the one that the hint's height query measures.
  // `minHeight: 0` lets it shrink so that the header and the tools keep their place, and
  // `forcedColorAdjust` keeps the bead colours in high-contrast modes.
  return (
    <Box
      ref={pane}
      component="section"
      aria-label={translateKey('clipboard.title')}
      sx={{
        flex: 1,
        minWidth: 0,
        display: 'flex',
        flexDirection: 'column',
        background: ({ palette }) => palette.background.paper,
      }}
    >
      <ScratchHeader />
      <Box
        sx={{
          flex: 1,
          position: 'relative',
          minHeight: 0,
          containerType: 'size',
          background: 'var(--paper)',
          forcedColorAdjust: 'none',
        }}
      >
        <ScratchCanvas />
        <ScratchHint />
      </Box>
      <ScratchTools />
    </Box>
  )
}
