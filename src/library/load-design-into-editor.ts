import { isEmptyBeadColor, noBead } from '../basics/argb'
import { columnCount, type Grid, isOpenableGridSize, rowCount } from '../basics/grid'
import { paletteProvider } from '../colour/palette/palette-state'
import { usedGridColours } from '../colour/used-colours'
import { type IncomingDesign, openInEditor } from '../editor/state/incoming-design'
import { stitchOf } from '../editor/state/stitch-state'
import { patternGrid, readCompactPattern } from '../model/compact-pattern'
import { type DesignDocument, designStaggerLayout } from '../model/design-document'
import { gridFromTexts, olderGridTexts } from '../model/grid-texts'
import { getDesignsByIds } from './design-repository'
import { mayOpenDesign } from './may-open-design'

/** Opens a stored design in the editor. Throws when its beads cannot be read; then the open design stays. */
export async function loadDesignIntoEditor(design: DesignDocument): Promise<void> {
  const incoming = readForEditor(design)
  const { colorOrder } = incoming
  await openInEditor(incoming)
  paletteProvider.setState({ colours: [noBead, ...colorOrder], current: colorOrder[0] ?? noBead })
}

/**
 * Opens a design from this device or the cloud. Returns false when it is missing or the user may not see it. Throws
 * when the cloud cannot be reached.
 */
export async function loadDesignById(id: string): Promise<boolean> {
  const { designs, failure } = await getDesignsByIds([id])
  if (failure) throw failure
  const [design] = designs
  if (!design || !(await mayOpenDesign(design))) return false
  await loadDesignIntoEditor(design)
  return true
}

/** Throws when the design has no beads that the editor can show. */
export function readBeads(design: DesignDocument): Grid {
  const pattern = readCompactPattern(design)
  const grid = pattern ? patternGrid(pattern) : gridFromTexts(olderGridTexts(design.data))
  if (!isOpenableGridSize(rowCount(grid), columnCount(grid))) throw new Error('There are no beads to open.')
  return grid
}

function readForEditor(
  design: DesignDocument,
): IncomingDesign & Required<Pick<IncomingDesign, 'colorOrder'>> {
  const grid = readBeads(design)
  const used = usedGridColours(grid)
  const order = [...(readCompactPattern(design)?.colors ?? [])].filter((colour) => !isEmptyBeadColor(colour))
  return {
    grid,
    stitch: stitchOf(design.stitchStyle, designStaggerLayout(design)),
    document: design,
    beadSize: design.beadSizeOrDefault,
    colorOrder: [...new Set([...order, ...used])],
  }
}
