/*
 * Builds a complete painter configuration from a grid, a style and whichever other fields the
 * caller wants to set.
 */
import { defaultDesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { defaultStaggerLayout } from '../../stitch/stagger-layout'
import type { GridPainterConfig } from './grid-painter-config'

/** A grid with the editor's default settings. The layout follows from the style. */
export function shownPattern(
  pattern: Partial<GridPainterConfig> & Pick<GridPainterConfig, 'grid' | 'style'>,
): GridPainterConfig {
  // The caller's fields are spread last so that they replace the defaults, including the layout
  // derived from the style. A field explicitly set to undefined also replaces its default.
  return {
    layout: defaultStaggerLayout(pattern.style),
    beadSize: defaultDesignBeadSize,
    sideRows: null,
    starLens: null,
    quarterTurns: 0,
    isRealistic: false,
    showsLetters: false,
    showsGuides: false,
    showsLegend: true,
    emptyCells: 'faint',
    colorOrder: [],
    weaving: null,
    weavingVisibility: 'completedBeadsVisible',
    recording: null,
    ...pattern,
  }
}
