/*
 * Connects the open design to the generic grid frame. The frame hands over its elements once they
 * are mounted, and the services for painting, gestures, drops and the mouse cursor are started on
 * them together and stopped together. The spoken text for the bead at the cursor is a component of
 * its own, so its store subscriptions do not belong to the view.
 */
import { noBead } from '../../basics/argb'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { createGridLayers } from '../painters/grid-layers'
import { gridProvider } from '../state/grid-store'
import { panModeProvider } from '../state/tool-modes'
import { acceptBeads } from './bead-drag'
import { cellCursor, handleGridKey } from './cell-cursor'
import { type CanvasElements, showOpenGrid } from './grid-canvas'
import { dropOnGrid } from './grid-drop-target'
import { GridFrame, SpokenBead } from './grid-frame'
import { handleGridGestures } from './grid-gestures'
import { keepPieceInView } from './opening-view'
import { followNeedle } from './weaving-view'

/** The grid of the open design. */
export function EditorGridView() {
  return (
    <GridFrame
      name={translateKey('canvas.name')}
      keys={translateKey('canvas.keys')}
      source="main"
      start={startOpenGrid}
      onKey={({ key }) => handleGridKey(key)}
    >
      <BeadAtCursor />
    </GridFrame>
  )
}

/**
 * Stays outside the component to keep one identity. The frame restarts its effect when this
 * function changes, so an inline function would tear down all the services on each render of the
 * view.
 */
function startOpenGrid(elements: CanvasElements): () => void {
  const stops = [
    keepPieceInView(elements.frame), // must be first, so that a new size is painted only once
    showOpenGrid(elements, createGridLayers),
    followNeedle(elements.frame),
    handleGridGestures(elements.frame),
    acceptBeads(elements.frame, dropOnGrid(elements.frame)),
    updateMouseCursor(elements.frame),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function updateMouseCursor(frame: HTMLElement): () => void {
  const show = (moves: boolean) => {
    frame.style.cursor = moves ? 'grab' : 'crosshair'
  }
  // Sets the cursor for the current mode, since the subscription reports only changes.
  show(panModeProvider.getState())
  return panModeProvider.subscribe(show)
}

function BeadAtCursor() {
  const cursor = useStore(cellCursor)
  // Without a cursor, or with a cursor outside the grid after it has become smaller, the result is
  // noBead.
  const colour = useStore(gridProvider, ({ grid }) => (cursor && grid[cursor.row]?.[cursor.column]) ?? noBead)
  return <SpokenBead cell={cursor} colour={colour} />
}
