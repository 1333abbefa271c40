/*
 * Gathers the editor's stores into plain descriptions of the open piece: its pattern, its geometry
 * in the view, and what the painters draw on the grid and the overlay. The pattern is the base of
 * both the geometry and the painted grid, so touches are resolved against the same piece that is
 * drawn. The functions read the stores anew at each call, and only the highlighted cells are a
 * derived store. Screen points here count from the centre of the view.
 */
import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { derived } from '../../basics/store'
import { colorOrderHolder } from '../../colour/colour-order'
import { defaultDesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { cellsWhere } from '../../stitch/cell-mask'
import { isStarVariant } from '../../stitch/stagger-layout'
import { type LegendPlace, legendEntries, placeLegend } from '../painters/colour-legend'
import type { GridOverlay, GridPainterConfig, ShownPiece } from '../painters/grid-painter-config'
import { mainDropPreview } from '../state/clipboard-content'
import {
  colorLettersProvider,
  gridDividersShown,
  realisticBeadStyleProvider,
  showMirrorLines,
} from '../state/display-switches'
import { gridProvider, openGridSize } from '../state/grid-store'
import { recordingProvider } from '../state/instruction-recording'
import { layoutEditProvider } from '../state/layout-edit-store'
import { mirrorDirectionsProvider, mirrorModesProvider, openMirrorAxis } from '../state/mirror-state'
import { openShapedPiece } from '../state/open-piece'
import { repeatToolProvider } from '../state/repeat-tool'
import { mainSelection } from '../state/selection-store'
import { starLensProvider } from '../state/star-lens'
import { isPhotographVisible, tracingImageProvider } from '../state/tracing-image'
import { tutorialModeProvider, tutorialVisibilityProvider } from '../state/tutorial-mode'
import { type CanvasGeometry, canvasGeometry } from './canvas-geometry'
import { gridFrameProvider } from './uncovered-part'
import { gridRotationProvider, gridView } from './view-transform'

/**
 * A design without a bead size gets the default one. The star lens is null for layouts that are
 * not star variants, whatever its store holds.
 */
export function openPattern(): ShownPiece {
  const { grid, beadSize } = gridProvider.getState()
  const { style, layout, sideRows } = openShapedPiece()
  return {
    grid,
    style,
    layout,
    beadSize: beadSize ?? defaultDesignBeadSize,
    sideRows,
    starLens: isStarVariant(layout.variant) ? starLensProvider.getState() : null,
  }
}

/** The current geometry of the open grid in the view. */
export function openCanvas(): CanvasGeometry {
  // Describes the rotation, pan and zoom at the moment of the call. Take one canvas for
  // conversions that belong together, and a new one after the view has changed.
  return canvasGeometry(openPattern(), gridRotationProvider.getState(), gridView())
}

/** The cell at a screen point, relative to the centre of the view. */
export function cellUnder(at: Point): CellReference | null {
  const canvas = openCanvas()
  return canvas.cellAt(canvas.screenToGrid(at))
}

/** The highlighted cells: the first row of a repeat, else the selection. */
const markedCells = derived(() => {
  const { repeatStartRow } = repeatToolProvider.getState()
  // Compared with null because row 0 is a valid first row.
  if (repeatStartRow === null) return mainSelection.getState().selectedCells
  const { rows, columns } = openGridSize()
  // With first row 2 in a grid of 5 rows and 4 columns, this marks the four cells of row 2, and
  // the selection is not highlighted meanwhile.
  return cellsWhere(rows, columns, (row) => row === repeatStartRow)
})

/**
 * Also the source for legend lookups by touch and for the legend's places, so these follow the
 * same colours and order as the painted grid.
 */
export function shownGrid(): GridPainterConfig {
  const tracing = tracingImageProvider.getState()
  const weaving = tutorialModeProvider.getState()
  const recording = recordingProvider.getState()
  // Weaving and recording are passed on as their whole state while active and as null otherwise,
  // so an inactive mode's leftover state does not reach the painter.
  return {
    ...openPattern(),
    quarterTurns: gridRotationProvider.getState(),
    isRealistic: realisticBeadStyleProvider.getState(),
    showsLetters: colorLettersProvider.getState(),
    showsGuides: gridDividersShown.getState(),
    showsLegend: true,
    emptyCells: isPhotographVisible(tracing) ? 'strong' : 'faint',
    colorOrder: colorOrderHolder.getState().colorOrder,
    weaving: weaving.isActive ? weaving : null,
    weavingVisibility: tutorialVisibilityProvider.getState(),
    recording: recording.isRecording ? recording : null,
  }
}

export function shownOverlay(): GridOverlay {
  const layoutEdit = layoutEditProvider.getState()
  // The highlighted cells and the selection are separate: during a repeat the first is a row,
  // while the second still holds the real selection. Mirror lines need their switch on and are
  // left out during weaving.
  return {
    marked: markedCells.getState(),
    selection: mainSelection.getState(),
    dropPreview: mainDropPreview.getState(),
    mirrors:
      showMirrorLines.getState() && !tutorialModeProvider.getState().isActive
        ? {
            directions: mirrorDirectionsProvider.getState(),
            modes: mirrorModesProvider.getState(),
            axis: openMirrorAxis(),
          }
        : null,
    phases: layoutEdit.isActive ? layoutEdit : null,
  }
}

/** The legend's entries on the screen, relative to the centre of the view. */
export function openLegend(): readonly LegendPlace[] {
  const viewport = gridFrameProvider.getState()
  const canvas = openCanvas()
  const { left, top, scale } = canvas.placeOn(viewport)
  const { width, height } = canvas.shownSize
  // The piece in pixels from the top left corner of the view, as placeLegend expects; shownSize is
  // in drawing units and has to be scaled first.
  const piece = { viewport, left, top, width: scale * width, height: scale * height }
  // Moves the origin from the corner to the centre. In a view 304 pixels wide, an entry at left
  // 250 ends up at 98 and one at 100 at -52.
  return placeLegend(legendEntries(shownGrid()), piece).map((place) => ({
    ...place,
    left: place.left - viewport.width / 2,
    top: place.top - viewport.height / 2,
  }))
}
