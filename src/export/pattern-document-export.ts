/*
 * Takes the open design from the settings dialog to a finished PDF that can be saved, printed or
 * shared. `exportPatternDocument` collects the materials, letters and names, asks for settings,
 * and has a worker make the document while a progress dialog is shown. A failed attempt brings the
 * dialog back with the settings of that attempt, and a cancelled one ends the export. Bead
 * photographs and the logo are extras: if they cannot be loaded, the failure is logged and the
 * work goes on. One worker serves all attempts and is closed at the end.
 */
import type { Argb } from '../basics/argb'
import { normalizeBeadCode } from '../colour/bead-colour'
import { letterTable } from '../colour/bead-letters'
import { catalogueBeadByCode } from '../colour/colour-database'
import { customInstructionsForDesign } from '../editor/state/instruction-recording'
import { currentDesignProvider } from '../editor/state/open-design'
import { tutorialModeProvider } from '../editor/state/tutorial-mode'
import { openPattern } from '../editor/view/open-canvas'
import { gridRotationProvider } from '../editor/view/view-transform'
import { stopGuidedWeaving } from '../instructions/weaving/weaving-session'
import { buildMaterials, type MaterialEntry } from '../instructions/word-chart/materials'
import { layoutOfDesign } from '../model/layout-of-design'
import { getImage } from '../photo-packages/photo-lookup'
import { initBeadPhotoService, isPackageCached } from '../photo-packages/photo-package-service'
import { readAssetPicture } from '../platform/assets'
import { BackgroundSession } from '../platform/device/background-task'
import { safeFileName } from '../platform/device/save-file'
import { errorText, logError } from '../platform/log'
import { logColorCodeActivity } from '../services/colour-analytics'
import { type ExportAction, type ShareHost, saveAndShareFile } from '../services/save-and-share'
import { layoutOf, type Piece } from '../stitch/piece'
import { starPinCount } from '../stitch/star-layout'
import { appLocale, translateKey } from '../ui/language/language'
import { type DocumentDialogInput, starViewNames } from './dialog/dialog-rules'
import type { FinishedDocument } from './document/pattern-document'
import type { DocumentRequest } from './document/pattern-document.worker'
import DocumentWorker from './document/pattern-document.worker?worker'
import { correctedMaterials } from './settings/document-corrections'
import type { PatternDocumentSettings } from './settings/document-settings'

/** What the export needs from the screen that started it. */
interface DocumentExportHost extends ShareHost {
  /** Undefined when the user cancelled. `previous` are the settings of an attempt that failed. */
  askSettings(
    input: DocumentDialogInput,
    previous?: PatternDocumentSettings,
  ): Promise<PatternDocumentSettings | undefined>
  /**
   * Shows a progress dialog during the work. When the user closes it, the signal aborts and the result is undefined.
   */
  withProgressDialog<T>(work: (signal: AbortSignal) => Promise<T>): Promise<T | undefined>
  /**
   * Asked after the document is made, because the number of sheets is not known earlier.
   */
  chooseAction(sheets: number): Promise<ExportAction | undefined>
}

/**
 * Picks out the fields of a piece, so that nothing else from the open pattern goes to the worker.
 */
function openPiece(): Piece {
  const { grid, style, layout, beadSize, sideRows } = openPattern()
  return { grid, style, layout, beadSize, sideRows }
}

/**
 * Creates a document of the open design and lets the user save, print or share it. `preview3d` is a picture of the
 * piece in 3-D.
 */
export async function exportPatternDocument(
  host: DocumentExportHost,
  preview3d: Uint8Array<ArrayBuffer> | null = null,
): Promise<void> {
  const piece = openPiece()
  const letters = letterTable(piece.grid)
  const materials = buildMaterials(piece, letters)
  const designName = currentDesignProvider.getState()?.name || 'Untitled Pattern'
  const viewNames = starViewNames(
    translateKey('star_toolbar.front'),
    translateKey('star_toolbar.back'),
    translateKey('star_toolbar.warped_square'),
    starPinCount(layoutOf(piece).variant),
  )
  // The worker starts to load while the user is still choosing.
  const worker = new BackgroundSession<DocumentRequest, FinishedDocument | null>(DocumentWorker)
  // Built once and used again for each new attempt, so the dialog shows the same design after a
  // failure.
  const input: DocumentDialogInput = {
    piece,
    letters,
    materials,
    designName,
    quarterTurns: gridRotationProvider.getState(),
    preview3d,
    beadImagesAvailable: await hasBeadPhotos(),
    viewNames,
  }

  // Returns normally when the document is handed over or the user closes the progress dialog, and
  // throws when it cannot be made. The loop below relies on this difference.
  async function makeDocument(settings: PatternDocumentSettings): Promise<void> {
    // Has to come before the piece is read again below, so that the request is made after guided
    // weaving has stopped.
    if (tutorialModeProvider.getState().isActive) stopGuidedWeaving()
    const document = await host.withProgressDialog(async (signal) => {
      const recorded = customInstructionsForDesign()
      // The piece is read anew, but the letters and materials come from the start of the export.
      // The user's corrections to the materials are applied here, for this request alone, so a
      // later attempt starts from the uncorrected list.
      const request: DocumentRequest = {
        // Read again: while a leaf was being woven, it was shown opened out.
        piece: openPiece(),
        letters,
        settings,
        materials: correctedMaterials(materials, settings.materialOverrides),
        recorded,
        beadImages: await beadPhotos(materials, settings, signal),
        preview3d,
        appLogo: await appLogo(),
        viewNames,
        language: appLocale.getState().code,
      }
      // The same signal stops the loading of photographs and the worker's answer.
      return worker.ask(request, { signal })
    })
    // Undefined means that the user closed the progress dialog, which ends the export without a
    // message. Null is the worker's answer when there is nothing to print, and it is reported as a
    // failure.
    if (document === undefined) return
    if (document === null) throw new Error('nothing to export')
    // Reported as soon as the document exists, whether or not the user goes on to save it.
    if (settings.includeBeadList) logPdfMaterialActivity(materials, piece)
    // Spaces that `safeFileName` leaves in the name become underscores, as in
    // Blue_Star_pattern.pdf.
    const name = `${safeFileName(designName).replaceAll(' ', '_')}_pattern`
    // Awaited so that a failure to save also reaches the error handling of the loop. The spread
    // copies just the host's own properties, so its functions must be on the object itself and not
    // on a class prototype. `chooseAction` is wrapped to pass on the number of sheets.
    await saveAndShareFile(
      { name: `${name}.pdf`, type: 'application/pdf', bytes: document.bytes },
      { title: 'My Orvane Pattern', text: 'Check out my bead pattern created with Orvane!' },
      { ...host, chooseAction: () => host.chooseAction(document.sheets) },
    )
  }

  let settings = await host.askSettings(input)
  // Ends after an attempt that returns, or when the dialog gives no settings. After an error the
  // dialog opens again with the last settings filled in, so the user can change one of them and
  // retry.
  while (settings) {
    try {
      await makeDocument(settings)
      break
    } catch (error) {
      logError('The pattern document could not be made: ', error)
      host.showMessage(`Export failed: ${errorText(error)}`, { tone: 'red' })
      settings = await host.askSettings(input, settings)
    }
  }
  // Must stay after the loop, because a retry needs the worker again.
  worker.close()
}

async function hasBeadPhotos(): Promise<boolean> {
  // A failed check counts as no photographs, so the dialog can still open.
  try {
    return await isPackageCached()
  } catch (error) {
    logError('The bead photographs cannot be asked for: ', error)
    return false
  }
}

/** Loads the photographs of the listed beads. Beads without one are printed in their colour. */
async function beadPhotos(
  materials: readonly MaterialEntry[],
  { useBeadImages, includeBeadList }: PatternDocumentSettings,
  signal: AbortSignal,
): Promise<Map<Argb, Uint8Array<ArrayBuffer>>> {
  const photos = new Map<Argb, Uint8Array<ArrayBuffer>>()
  // The photographs belong to the bead list, so without that list nothing is loaded.
  if (!useBeadImages || !includeBeadList) return photos
  try {
    const service = await initBeadPhotoService({ signal })
    for (const { color, code } of materials) {
      // Checked before each bead, so that closing the progress dialog does not have to wait for
      // the rest of the list.
      signal.throwIfAborted()
      // Entries without a usable bead code have no photograph to look up.
      if (!normalizeBeadCode(code)) continue
      try {
        // `slice` copies the bytes, so the map holds its own data. A failure here costs just this
        // one photograph, and the loop goes on with the next bead.
        photos.set(color, (await getImage(service, code)).slice())
      } catch (error) {
        logError(`Could not load bead image for ${code}: `, error)
      }
    }
  } catch (error) {
    // An abort lands in this block too and has to be thrown again. Otherwise a cancelled export
    // would be logged as a failure of the service and carry on with the photographs loaded so far.
    signal.throwIfAborted()
    logError('Failed to initialize bead image service: ', error)
  }
  return photos
}

async function appLogo(): Promise<Uint8Array<ArrayBuffer> | null> {
  try {
    const logo = await readAssetPicture('assets/vector_logo_needle.png')
    return new Uint8Array(await logo.arrayBuffer())
  } catch (error) {
    // The request accepts null for the logo, so a missing picture does not stop the export.
    logError('Could not load Orvane logo: ', error)
    return null
  }
}

/** Reports to the analytics which beads are used in printed patterns. */
function logPdfMaterialActivity(materials: readonly MaterialEntry[], piece: Piece): void {
  const design = currentDesignProvider.getState()
  const patternId = design && layoutOfDesign(design).id
  // Sends one report for each material with a usable code. The quantity is the count from the
  // materials, not a number of documents.
  for (const { code, count } of materials) {
    const colorCode = normalizeBeadCode(code)
    if (!colorCode) continue
    // A code that is not in the catalogue is still reported, with null as its brand.
    const brand = catalogueBeadByCode(colorCode)?.brand ?? null
    const details = { colorCode, quantity: count, stitchStyle: piece.style, patternId }
    // Not awaited, so saving the document does not wait for the analytics.
    void logColorCodeActivity('pdf_material', brand, 'pdf_export', details)
  }
}
