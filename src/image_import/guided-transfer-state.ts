/*
 * Keeps a pattern of a photograph in step with the wanted size, stitch, palette and colour count.
 * A first run starts at once; later changes go into the store and lead to a new run, either after
 * a short pause or directly after the run that is under way. Each run reads the store, lets the
 * converter colour the beads and writes the result back beside the wanted piece, so the two can
 * differ for a while. The open design is never written here, and closing makes late answers count
 * for nothing.
 */
import { columnCount, filledGrid, type Grid, rowCount } from '../basics/grid'
import type { Size } from '../basics/rect'
import { createStore, type Store } from '../basics/store'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { type PhotoColorSource, sourceColours } from '../colour/colour-sources'
import { canvasGeometry } from '../editor/view/canvas-geometry'
import { logError } from '../platform/log'
import { layoutOf, type Piece } from '../stitch/piece'
import { showErrorMessage } from '../ui/messages/messages'
import type { QuantizationAlgorithm } from './colour-quantisers'
import { fitGridToPhoto } from './fit-grid-to-photo'
import type { PhotoConverter } from './open-photo'
import { beadSpots } from './photo-sampling'

/** How a photograph can leave the transfer. */
export type GuidedTransferOutcome = 'cancelled' | 'importedGridOnly' | 'importedGridAndImage' | 'backToEditor'

export interface GuidedTransferState {
  /** Of the size and stitch that are wanted. Its beads are those of the result. */
  readonly piece: Piece
  /**
   * The number of colours asked of the quantiser; `usedColorCount` can be lower, since
   * convertPhoto counts two colours that land on the same bead once.
   */
  readonly targetColorCount: number
  readonly source: PhotoColorSource
  readonly algorithm: QuantizationAlgorithm
  /** The last pattern that was made, sewn as it was wanted then. */
  readonly result: Piece | null
  readonly usedColorCount: number
  /**
   * True from the start of a run until it has succeeded or failed. The first run starts before the
   * transfer is returned, so callers see true at first.
   */
  readonly isAnalysing: boolean
}

export interface GuidedTransfer {
  readonly state: Store<GuidedTransferState>
  /** The pattern follows a moment later. */
  readonly change: (change: Partial<GuidedTransferState>) => void
  readonly resize: (rows: number, columns: number) => void
  readonly close: () => void
}

/** Taps that follow each other so fast, in milliseconds, are one change. */
const settleTime = 400

/** Makes a pattern of a photograph, on a copy of the open piece, and makes it anew after each change. */
export function startGuidedTransfer(open: Piece, photo: Size, converter: PhotoConverter): GuidedTransfer {
  const fitted = fitGridToPhoto(open, photo)
  const state = createStore<GuidedTransferState>({
    piece: { ...open, grid: filledGrid(fitted.rows, fitted.columns) },
    targetColorCount: 10,
    source: 'miyuki',
    algorithm: 'accurate',
    result: null,
    usedColorCount: 0,
    isAnalysing: false,
  })
  let timer: ReturnType<typeof setTimeout> | undefined
  // Set when something changes during a run, however often, so that many changes lead to one more
  // run.
  let isChanged = false
  let isClosed = false

  async function analyse(): Promise<void> {
    // Cleared before the state is read: a change from here on sets it again and is not lost.
    isChanged = false
    state.setState({ isAnalysing: true })
    try {
      await registerBuiltInBeadColours()
      // The state is read after the await above, so changes made during the registration are
      // already part of this pattern.
      const made = await makePattern(state.getState(), converter)
      if (!isClosed && made) state.setState(made)
    } catch (error) {
      logError('Analysis failed: ', error)
      if (!isClosed) showErrorMessage(`Analysis failed: ${error instanceof Error ? error.message : error}`)
    }
    // A closed transfer neither updates its state nor starts again, even if its conversion was
    // still under way.
    if (isClosed) return
    state.setState({ isAnalysing: false })
    // Goes on without the settle time, because the changes have already waited for the run to end.
    if (isChanged) void analyse()
  }

  function analyseSoon(): void {
    clearTimeout(timer)
    // During a run only the flag is set. Otherwise each change restarts the timer: changes at 0,
    // 200 and 500 ms lead to one run at 900 ms.
    if (state.getState().isAnalysing) isChanged = true
    else timer = setTimeout(analyse, settleTime)
  }

  void analyse()
  const change = (wanted: Partial<GuidedTransferState>) => {
    state.setState(wanted)
    analyseSoon()
  }
  return {
    state,
    change,
    // The new grid is empty and only carries the size; style and layout stay as they are wanted
    // now.
    resize: (rows, columns) =>
      change({ piece: { ...state.getState().piece, grid: filledGrid(rows, columns) } }),
    close() {
      isClosed = true
      clearTimeout(timer)
      converter.close()
    },
  }
}

async function makePattern(
  { piece, source, targetColorCount, algorithm }: GuidedTransferState,
  converter: PhotoConverter,
): Promise<Pick<GuidedTransferState, 'result' | 'usedColorCount'> | null> {
  // An empty palette ends the run with a message and null, which leaves the previous result in
  // place.
  const palette = Uint32Array.from(sourceColours(source), ({ colour }) => colour)
  if (palette.length === 0) {
    showErrorMessage('Selected palette is empty')
    return null
  }
  const { places } = canvasGeometry({ ...piece, layout: layoutOf(piece), starLens: null }, 0)
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  // `toPhoto` divides by the size of the drawing, so that the photograph's sides count 1: in a
  // drawing 400 wide, x = 100 becomes 0.25.
  const { grid, usedColors } = await converter.convert({
    rows,
    columns,
    spots: beadSpots(places, columns),
    toPhoto: [1 / places.size.width, 0, 0, 1 / places.size.height, 0, 0],
    targetColorCount,
    palette,
    algorithm,
  })
  // Joins the beads to the piece as it was when the run read it, not as it may be wanted by now.
  return { result: { ...piece, grid }, usedColorCount: usedColors.length }
}

/** Whether the pattern has the size that is wanted by now. */
export function isResultCurrent({ piece, result }: GuidedTransferState): boolean {
  const hasSize = (grid: Grid) =>
    rowCount(grid) === rowCount(piece.grid) && columnCount(grid) === columnCount(piece.grid)
  // Palette, algorithm and colour count are not compared, so a result made with earlier ones still
  // counts as current.
  return result !== null && hasSize(result.grid) && result.style === piece.style
}
