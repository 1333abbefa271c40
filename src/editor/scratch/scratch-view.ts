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

/** The view of the scratch grid. All points are relative to the centre of the view. */
export const scratchViewProvider = createStore<PanZoom>(unmoved)
/** The bead that was reached with the arrow keys. */
export const scratchCursor = createStore<ShownBead | null>(null)
/** The rectangle that is being drawn to select beads. */
export const scratchSelectionRect = createStore<Rect | null>(null)
/** The preview of beads that are dragged over the scratch grid. */
export const scratchDropPreview = createStore<GridContentPreview | null>(null)

/** The current geometry of the scratch grid in its view. */
export function scratchCanvas(): CanvasGeometry {
  return canvasGeometry(shownScratch(), 0, scratchViewProvider.getState())
}

const openBeadSize = derived(() => gridProvider.getState().beadSize ?? defaultDesignBeadSize)

/** The painter's settings for the scratch grid, with the bead style of the open one. */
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

/** Identifies the content and size that the view was last fitted to. */
let fitted = ''

/** Fits the whole scratch grid into the view, unless this was done already and the user has moved it since. */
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

/** Selects the beads in a rectangle of the drawing. */
export function selectScratchCells(rect: Rect): void {
  scratchSelectionProvider.setState(cellsInRect(scratchCanvas(), rect), true)
}
