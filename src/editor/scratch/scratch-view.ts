import { columnCount, rowCount } from '../../basics/grid'
import type { Rect, Size } from '../../basics/rect'
import { createStore, derived } from '../../basics/store'
import { colorOrderHolder } from '../../colour/colour-order'
import { defaultDesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { cellsInRect } from '../../stitch/cells-in-region'
import { type PanZoom, unmoved } from '../../ui/pictures/pan-zoom'
import type { GridOverlay, GridPainterConfig } from '../painters/grid-painter-config'
import type { GridContentPreview } from '../state/clipboard-content'
import {
  colorLettersProvider,
  gridDividersShown,
  realisticBeadStyleProvider,
} from '../state/display-switches'
import { gridProvider } from '../state/grid-store'
import { type CanvasGeometry, canvasGeometry, type ShownBead } from '../view/canvas-geometry'
import { scratchGridProvider, scratchSelectionProvider, sewnScratch } from './scratch-grid-store'
import { scratchPaneProvider } from './scratch-pane'
import { fittedScale } from './scratch-panel-layout'

/** How the scratch grid is seen. All its points are counted from the middle of the view. */
export const scratchViewProvider = createStore<PanZoom>(unmoved)
/** The bead that the arrow keys have reached. */
export const scratchCursor = createStore<ShownBead | null>(null)
/** A rectangle that a finger draws around beads. */
export const scratchSelectionRect = createStore<Rect | null>(null)
/** Where beads that are held over the scratch grid would come to lie. */
export const scratchDropPreview = createStore<GridContentPreview | null>(null)

/** How the scratch grid lies in the view at this moment. */
export function scratchCanvas(): CanvasGeometry {
  return canvasGeometry(shownScratch(), 0, scratchViewProvider.getState())
}

const openBeadSize = derived(() => gridProvider.getState().beadSize ?? defaultDesignBeadSize)

/** The scratch grid, with beads like those of the open one. */
export function shownScratch(): GridPainterConfig {
  const scratch = scratchGridProvider.getState()!
  const { style, layout } = sewnScratch(scratch)
  return {
    grid: scratch.grid,
    style,
    layout,
    beadSize: openBeadSize.getState(),
    sideRows: null,
    starLens: null,
    quarterTurns: 0,
    isRealistic: realisticBeadStyleProvider.getState(),
    showsLetters: colorLettersProvider.getState(),
    showsGuides: gridDividersShown.getState(),
    showsLegend: false,
    emptyCells: 'faint',
    colorOrder: colorOrderHolder.getState().colorOrder,
    weaving: null,
    weavingVisibility: 'allBeadsVisible',
    recording: null,
  }
}

export function scratchOverlay(): GridOverlay {
  return {
    marked: scratchSelectionProvider.getState(),
    selection: { selectionRect: scratchSelectionRect.getState(), lassoPoints: [] },
    dropPreview: scratchDropPreview.getState(),
    mirrors: null,
    phases: null,
  }
}

/** What the view was last made to fit. */
let fitted = ''

/** Shows the scratch grid whole, unless it already was and the user has moved it since. */
export function fitScratchView(frame: Size): void {
  const state = scratchGridProvider.getState()
  if (!state || frame.width === 0) return
  const { grid, sourceDesignId } = state
  const { rect } = scratchPaneProvider.getState()
  const now = JSON.stringify([frame, rect, rowCount(grid), columnCount(grid), sourceDesignId])
  if (now === fitted) return
  fitted = now
  scratchViewProvider.setState({ x: 0, y: 0, scale: fittedScale(frame, scratchCanvas().shownSize) }, true)
}

/** The beads in a rectangle of the drawing become the selection. */
export function selectScratchCells(rect: Rect): void {
  scratchSelectionProvider.setState(cellsInRect(scratchCanvas(), rect), true)
}
