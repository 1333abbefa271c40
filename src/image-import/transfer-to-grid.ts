/*
 * Recolours the beads of the open design from the tracing photograph behind them. The options are
 * asked first, then the photograph is sampled under a progress text, and the result is previewed
 * before it is applied as one edit. Until the user confirms, the design is not changed, so
 * cancelling or an error leaves it as it was.
 */
import { inverse } from '../basics/affine'
import { columnCount, type Grid, rowCount } from '../basics/grid'
import { type PhotoColorSource, sourceColours } from '../colour/colour-sources'
import { runEdit } from '../editor/state/edit-pipeline'
import { openGrid } from '../editor/state/grid-store'
import { emptyCellLockProvider } from '../editor/state/stitch-state'
import { tracingImageProvider } from '../editor/state/tracing-image'
import { openCanvas } from '../editor/view/open-canvas'
import { photoToGrid } from '../editor/view/tracing-place'
import { pictureSize } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import { showErrorMessage, showSuccessMessage } from '../ui/messages/messages'
import { type QuantizationAlgorithm, quantizationAlgorithms } from './colour-quantisers'
import { wholePhoto } from './image-editor/picture-transform'
import { showNewBeads, withColoursOf } from './import-pattern'
import { openPhotoConverter } from './open-photo'
import type { PatternSamplingResult } from './photo-conversion'
import { beadSpots } from './photo-sampling'

export interface ImageTransferOptions {
  readonly targetColorCount: number
  readonly source: PhotoColorSource
  readonly algorithm: QuantizationAlgorithm
}

/** The dialogs that the transfer needs. */
interface TransferDialogs {
  readonly askOptions: () => Promise<ImageTransferOptions | undefined>
  /** Returns the function that hides it. */
  readonly showProgress: (text: string) => () => void
  readonly confirmResult: (grid: Grid) => Promise<boolean | undefined>
}

/** Gives each bead the colour of the tracing photograph at its position in the editor. */
export async function transferImageToGrid(dialogs: TransferDialogs): Promise<void> {
  const options = await dialogs.askOptions()
  if (!options) return
  const method = quantizationAlgorithms[options.algorithm]
  const hideProgress = dialogs.showProgress(`Analyzing image with ${method}...`)
  let result: PatternSamplingResult
  try {
    result = await sampleImageForGrid(options)
  } catch (error) {
    logError('❌ Error during image transfer: ', error)
    showErrorMessage(`Error: ${error instanceof Error ? error.message : error}`)
    return
  } finally {
    // Runs after success and also before the return in the catch block, so the progress text is
    // gone when the preview opens.
    hideProgress()
  }
  // A function rather than a finished grid, because it is applied twice: to the open grid for the
  // preview, and to the grid that runEdit supplies.
  const withResult = (grid: Grid) => withColoursOf(grid, result.grid, emptyCellLockProvider.getState())
  if (!(await dialogs.confirmResult(withResult(openGrid())))) return
  runEdit('replaceGrid', withResult)
  showNewBeads()
  showSuccessMessage(`✅ Image transferred using ${method}! Used ${result.usedColors.length} colors`)
}

async function sampleImageForGrid({
  targetColorCount,
  source,
  algorithm,
}: ImageTransferOptions): Promise<PatternSamplingResult> {
  const tracing = tracingImageProvider.getState()
  const toGrid = photoToGrid(tracing)
  const palette = Uint32Array.from(sourceColours(source), ({ colour }) => colour)
  // Must stop here, because convertPhoto takes an empty palette as a request to use the colours of
  // the photograph itself.
  if (palette.length === 0) throw new Error('Selected palette is empty')
  if (!tracing.imageBytes || !toGrid) throw new Error('Failed to decode image')

  const file = new Blob([tracing.imageBytes])
  const photo = { file, size: await pictureSize(file) }
  // The whole photograph is read, because toPhoto gives coordinates from 0 to 1 across all of it.
  // A cropped part would shift the samples.
  const converter = openPhotoConverter(photo, wholePhoto(photo.size))
  const [rows, columns] = [rowCount(openGrid()), columnCount(openGrid())]
  try {
    const result = await converter.convert({
      rows,
      columns,
      spots: beadSpots(openCanvas().places, columns),
      toPhoto: inverse(toGrid),
      targetColorCount,
      palette,
      algorithm,
    })
    // No colours means that every sample was 0: the photograph is transparent under the beads or
    // lies beside them. The error reaches the user as a message.
    if (result.usedColors.length === 0) {
      throw new Error('No colors sampled - image may not intersect with grid')
    }
    return result
  } finally {
    // Closes the converter after a failure too, including the error thrown just above.
    converter.close()
  }
}
