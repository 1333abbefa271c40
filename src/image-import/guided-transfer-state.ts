import { columnCount, filledGrid, rowCount } from '../basics/grid'
import type { Size } from '../basics/rect'
import { createStore, type Store } from '../basics/store'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { type PhotoColorSource, sourceColours } from '../colour/colour-sources'
import { canvasGeometry } from '../editor/view/canvas-geometry'
import { logError } from '../platform/log'
import { layoutOf, type Piece, pieceGeometry } from '../stitch/piece'
import { showErrorMessage } from '../ui/messages/messages'
import type { QuantizationAlgorithm } from './colour-quantisers'
import { fitGridToPhoto } from './fit-grid-to-photo'
import { type PhotoStyle, withPattern } from './import-pattern'
import type { PhotoConverter } from './open-photo'
import { beadSpots } from './photo-sampling'

/** How the user closed the dialog. */
export type GuidedTransferOutcome = 'cancelled' | 'importedGridOnly' | 'importedGridAndImage' | 'backToEditor'

/** The settings for a pattern. Immutable: each change creates a new object. */
interface PatternSettings {
  /** Has the size and stitch for the pattern. Its beads are ignored. */
  readonly piece: Piece
  readonly targetColorCount: number
  readonly source: PhotoColorSource
  readonly algorithm: QuantizationAlgorithm
}

interface MadePattern {
  readonly settings: PatternSettings
  /** The piece as it will be after the import. */
  readonly piece: Piece
  readonly usedColorCount: number
}

interface GuidedTransferState {
  readonly settings: PatternSettings
  /** The last finished pattern. The settings may have changed since. */
  readonly lastPattern: MadePattern | null
  readonly isAnalysing: boolean
}

export interface GuidedTransfer {
  readonly state: Store<GuidedTransferState>
  /** The pattern is updated after a short delay. */
  readonly change: (change: Partial<PatternSettings>) => void
  readonly resize: (rows: number, columns: number) => void
  readonly changeStitch: (style: PhotoStyle) => void
  /** Resolves to the pattern for the current settings, or to null when it failed or the dialog was closed. */
  readonly finish: () => Promise<MadePattern | null>
  readonly close: () => void
}

/** Changes are debounced by this time, in milliseconds. */
const debounceMs = 400

/** Makes a pattern of a photograph on a copy of a piece, and again after each change of the settings. */
export function startGuidedTransfer(open: Piece, photo: Size, converter: PhotoConverter): GuidedTransfer {
  const fitted = (piece: Piece): Piece => {
    const { rows, columns } = fitGridToPhoto(piece, photo)
    return { ...piece, grid: filledGrid(rows, columns) }
  }
  const state = createStore<GuidedTransferState>({
    settings: { piece: fitted(open), targetColorCount: 10, source: 'miyuki', algorithm: 'accurate' },
    lastPattern: null,
    isAnalysing: false,
  })
  const settings = () => state.getState().settings
  let timer: ReturnType<typeof setTimeout> | undefined
  let analysis: Promise<void> | null = null
  let isResized = false
  let isClosed = false

  /** Runs again when the settings have changed in the meantime. */
  async function analyse(): Promise<void> {
    state.setState({ isAnalysing: true })
    let last: PatternSettings
    do {
      last = settings()
      try {
        await registerBuiltInBeadColours()
        const pattern = await makePattern(open, last, converter)
        if (!isClosed && pattern) state.setState({ lastPattern: pattern })
      } catch (error) {
        logError('Analysis failed: ', error)
        if (!isClosed) showErrorMessage(`Analysis failed: ${error instanceof Error ? error.message : error}`)
      }
    } while (!isClosed && settings() !== last)
    analysis = null
    if (!isClosed) state.setState({ isAnalysing: false })
  }

  function analyseNow(): Promise<void> {
    clearTimeout(timer)
    analysis ??= analyse()
    return analysis
  }

  function change(change: Partial<PatternSettings>): void {
    state.setState({ settings: { ...settings(), ...change } })
    clearTimeout(timer)
    if (!analysis) timer = setTimeout(analyseNow, debounceMs)
  }

  void analyseNow()
  return {
    state,
    change,
    resize(rows, columns) {
      isResized = true
      change({ piece: { ...settings().piece, grid: filledGrid(rows, columns) } })
    },
    changeStitch(style) {
      const { piece } = settings()
      const stitch = { style, layout: null }
      const hasOtherBeadWidth = beadWidth({ ...piece, ...stitch }) !== beadWidth(piece)
      change({
        piece: hasOtherBeadWidth && !isResized ? fitted({ ...open, ...stitch }) : { ...piece, ...stitch },
      })
    },
    async finish() {
      const latest = () => {
        const { lastPattern } = state.getState()
        return lastPattern?.settings === settings() ? lastPattern : null
      }
      if (!latest()) await analyseNow()
      return isClosed ? null : latest()
    },
    close() {
      isClosed = true
      clearTimeout(timer)
      converter.close()
    },
  }
}

/** The width tells whether beads are upright or lie on their side, which depends on the stitch. */
const beadWidth = (piece: Piece) => pieceGeometry(piece).cellWidth

async function makePattern(
  open: Piece,
  settings: PatternSettings,
  converter: PhotoConverter,
): Promise<MadePattern | null> {
  const { piece, source, targetColorCount, algorithm } = settings
  const palette = Uint32Array.from(sourceColours(source), ({ colour }) => colour)
  if (palette.length === 0) {
    showErrorMessage('Selected palette is empty')
    return null
  }
  const { places } = canvasGeometry({ ...piece, layout: layoutOf(piece), starLens: null }, 0)
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  const { grid, usedColors } = await converter.convert({
    rows,
    columns,
    spots: beadSpots(places, columns),
    toPhoto: [1 / places.size.width, 0, 0, 1 / places.size.height, 0, 0],
    targetColorCount,
    palette,
    algorithm,
  })
  if (usedColors.length === 0) throw new Error('No colors sampled from image')
  return {
    settings,
    piece: { ...piece, grid: withPattern(open.grid, grid) },
    usedColorCount: usedColors.length,
  }
}
