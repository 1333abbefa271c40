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
import { forgetWovenPlace } from './woven-places'

/** A design that takes the place of the open one. What it does not bring has its first value. */
export interface IncomingDesign extends Partial<Omit<GridNotifier, 'history' | 'holdsWork'>> {
  readonly grid: GridNotifier['grid']
  readonly stitch: Stitch
  /** What it was read from, when that is stored. */
  readonly document?: DesignDocument | null
  /** The user comes back to it: what belongs to unsaved work is still its own. */
  readonly isResumed?: boolean
  /** Colours of the grid that are not in it follow in reading order. A new design has no order yet. */
  readonly colorOrder?: readonly Argb[]
}

/** Ends what belongs to the open design, then shows the other one. Read and check everything before. */
export async function openInEditor(incoming: IncomingDesign): Promise<void> {
  const { stitch, document = null, isResumed = false, colorOrder, ...design } = incoming
  await leaveOpenDesign()
  if (!isResumed) {
    void forgetWovenPlace(null)
    // The photograph to trace belongs to the design before. "Show" brings it back.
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

/** Older designs do not tell their side rows: they follow from the beads of a side. */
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
