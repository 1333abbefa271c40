/*
 * Turns the bytes of a design file into the design that is open in the editor. The file name
 * selects one of two importers, which differ in how they read and in their messages; both produce
 * the same kind of design, and from there the path is shared. Reading comes before anything is
 * opened, so a file that cannot be parsed throws while the editor is still untouched.
 */
import { syncPaletteWithGrid } from '../colour/palette/palette-state'
import { findBeadColors } from '../colour/remap-grid'
import { withColoursReplaced } from '../editor/operations/replace-colours'
import { openGridSize } from '../editor/state/grid-store'
import { openInEditor } from '../editor/state/incoming-design'
import { drawColorProvider, stitchOf } from '../editor/state/stitch-state'
import { restorePalette } from '../editor/state/working-state'
import { newDesignDocument } from '../model/design-document'
import { type ImportedDesign, isFennickFile, readDesignFile } from '../model/design-file'
import { parseFennickFile } from '../model/fennick-reader'
import { logError } from '../platform/log'
import { layoutForStitchStyle } from '../stitch/templates/layout-catalogue'
import type { FlowHost } from '../ui/flow-host'

/** Opens a design from an Orvane or Fennick file. When it cannot be read, the open design stays. */
export async function importDesignFile(
  file: { readonly name: string; readonly bytes: Uint8Array },
  host: Pick<FlowHost, 'showMessage'>,
): Promise<void> {
  // Decided by the name alone. The content is not probed, so a wrongly named file fails in the
  // reader.
  const importer = isFennickFile(file.name) ? fennickImport : ownImport
  try {
    const design = importer.read(file.bytes)
    await openImported(design)
    host.showMessage(importer.success(design), { tone: 'green' })
  } catch (error) {
    logError(importer.failure, error)
    // Anything can be thrown in JavaScript, so a value that is no Error is appended as text.
    const text = `${importer.failureShown}${error instanceof Error ? error.message : error}`
    host.showMessage(text, { tone: 'red' })
  }
}

interface Importer {
  readonly read: (bytes: Uint8Array) => ImportedDesign
  readonly success: (design: ImportedDesign) => string
  /**
   * Goes to the log, whereas failureShown is the start of the message that the user sees.
   */
  readonly failure: string
  readonly failureShown: string
}

const ownImport: Importer = {
  // Grid size and draw colour are read at each import, not when the module loads, so they match
  // the editor as it is now.
  read: (bytes) =>
    readDesignFile(new TextDecoder().decode(bytes), {
      ...openGridSize(),
      emptyCell: drawColorProvider.getState(),
    }),
  success: () => 'Design loaded successfully',
  failure: 'Error importing design: ',
  failureShown: 'Error loading design: ',
}

const fennickImport: Importer = {
  read: parseFennickFile,
  // Width comes first: a brick design "Rose" with 1 row of 2 beads gives: Imported "Rose" (2×1
  // brick).
  success: ({ name, grid, stitchStyle }) =>
    `Imported "${name}" (${grid[0].length}×${grid.length} ${stitchStyle})`,
  failure: 'Error importing .fennick file: ',
  failureShown: 'Error importing .fennick file: ',
}

async function openImported({ name, stitchStyle, grid: read }: ImportedDesign): Promise<void> {
  // Replaced before the document is built, so that document, editor and palette all get the same
  // colours.
  const grid = withColoursReplaced(read, await findBeadColors(read))
  const document = newDesignDocument({
    name,
    grid,
    stitchStyle,
    createdAt: new Date(),
    patternId: layoutForStitchStyle(null, stitchStyle).id,
  })
  // The palette is restored first and matched to the new grid last, after that grid has been
  // opened.
  await restorePalette()
  await openInEditor({
    grid,
    stitch: stitchOf(stitchStyle, null),
    document,
    beadSize: document.beadSizeOrDefault,
    colorOrder: [],
  })
  syncPaletteWithGrid(grid)
}
