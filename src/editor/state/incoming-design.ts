import type { Argb } from '../../basics/argb'
import { columnCount } from '../../basics/grid'
import { loadColorDatabase } from '../../colour/colour-database'
import { resetColorOrder, setColorOrderFromList } from '../../colour/colour-order'
import { readCompactPattern } from '../../model/compact-pattern'
import type { DesignDocument } from '../../model/design-document'
import { triangleSideRows, warpedSquareSideRows } from '../../stitch/side-profile'
import { gridRotationProvider } from '../view/view-transform'
import { beginWithGrid } from './edit-pipeline'
import type { GridNotifier } from './grid-store'
import { cancelRecording } from './instruction-recording'
import { resetMirrors } from './mirror-state'
import { currentDesignProvider, leaveOpenDesign } from './open-design'
import { noteStoredCopy } from './opened-copy'
import { resetRepeatTool } from './repeat-tool'
import { clearSelection } from './selection-store'
import { restoreStitch, type Stitch } from './stitch-state'
import { hideTracingImage } from './tracing-image'
import { deleteWeavingProgress } from './weaving-progress-box'

/** A design that replaces the open one. Missing values get their defaults. */
export interface IncomingDesign extends Partial<Omit<GridNotifier, 'history' | 'holdsWork'>> {
  readonly grid: GridNotifier['grid']
  readonly stitch: Stitch
  /** The stored document that it was read from, if any. */
  readonly document?: DesignDocument | null
  /**
   * True when a session is restored after a reload. The rotation, the tracing photograph and the weaving progress of
   * unsaved work are then kept.
   */
  readonly isResumed?: boolean
  /** The order of the colours; the others follow in reading order. A new design has no order yet. */
  readonly colorOrder?: readonly Argb[]
}

/**
 * Replaces the open design. Callers must validate the new one first, because an error halfway would leave a mixture of
 * both.
 */
export async function openInEditor(incoming: IncomingDesign): Promise<void> {
  const { stitch, document = null, isResumed = false, colorOrder, ...design } = incoming
  await leaveOpenDesign()
  if (!isResumed) {
    void deleteWeavingProgress(null)
    // The tracing photograph belongs to the previous design. The user can show it again.
    if (!document?.id || document.id !== currentDesignProvider.getState()?.id) hideTracingImage()
    gridRotationProvider.setState(0)
  }
  clearSelection()
  resetMirrors()
  resetRepeatTool()
  cancelRecording()

  restoreStitch(stitch)
  currentDesignProvider.setState(document, true)
  const beads = document && readCompactPattern(document)?.palette
  if (beads?.length) loadColorDatabase(beads)
  if (colorOrder) setColorOrderFromList(colorOrder)
  else resetColorOrder()
  beginWithGrid({ ...design, ...sideRowCounts(incoming) })
  noteStoredCopy(document)
}

/** Older designs do not store their number of side rows; it is derived from the number of beads per side. */
function sideRowCounts({
  grid,
  stitch,
  triangleSideRowCount = null,
  warpedSquareSideRowCount = null,
}: IncomingDesign) {
  const columns = columnCount(grid)
  const [isTriangle, isWarpedSquare] = [stitch.style === 'triangle', stitch.style === 'warpedSquare']
  return {
    triangleSideRowCount: isTriangle ? (triangleSideRowCount ?? triangleSideRows(columns)) : null,
    warpedSquareSideRowCount: isWarpedSquare
      ? (warpedSquareSideRowCount ?? warpedSquareSideRows(columns))
      : null,
  }
}
