/*
 * Starts the import of a photograph as a new design or into the open one, and lets the user edit
 * or remove the tracing photograph. The importing actions obtain a picture and hand it to
 * importPhoto with the dialogs from dialogsFor, whose goal directs the pattern to a new design or
 * the open one. The exported actions go through oneDialogAtATime, and importFrom runs inside such
 * a call.
 */
import { paletteProvider } from '../colour/palette/palette-state'
import { confirmNewGrid } from '../editor/screen/pattern-questions'
import { openPiece } from '../editor/state/open-piece'
import { currentStitch } from '../editor/state/stitch-state'
import { clearTracingImage, tracingImageProvider } from '../editor/state/tracing-image'
import { currentWork } from '../editor/state/working-state'
import { type PictureSource, pickPictureFile } from '../platform/device/pick-file'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { oneDialogAtATime } from '../ui/messages/dialogs'
import { showMessage } from '../ui/messages/messages'
import { pushNamedRoute } from '../ui/navigation'
import { openGuidedTransfer } from './guided-transfer'
import { openImageEditor, showUnsupportedLayout } from './image-editor/image-editor'
import { showImageSourceChooser } from './image-source-chooser'
import { intoNewDesign, intoOpenDesign, type PatternGoal, supportsPhotos } from './import-pattern'
import { importPhoto, type PhotoDialogs } from './photo-import-flow'
import { showProgress } from './progress-dialog'

const dialogsFor = (goal: PatternGoal): PhotoDialogs => ({
  editImage: openImageEditor,
  // The import flow knows only the photograph and its part, so the goal is bound here.
  makePattern: (photo, part) => openGuidedTransfer(photo, part, goal),
  showProgress,
})

/** Imports a photograph from the home page and opens the editor with the result. */
export const importPatternFromPhoto = oneDialogAtATime(async () => {
  const source = await showImageSourceChooser()
  if (source) await importFrom(source)
})

async function importFrom(source: PictureSource): Promise<void> {
  const file = await pickPictureFile(source)
  if (!file) return
  const work = currentWork()
  // Restores the last palette, because the user may want to use these beads for the pattern.
  if (work && work.palette.colours.length > 0) paletteProvider.setState(work.palette)
  const stitch = work?.stitch ?? currentStitch()
  const { makePattern, ...dialogs } = dialogsFor(intoNewDesign(stitch, confirmNewGrid))
  // Runs each time the flow reaches the pattern step. A user who goes back to cropping and
  // continues sees the notice again, while one who cancels during cropping never sees it.
  const makePatternInPeyote: typeof makePattern = (photo, part) => {
    showMessage(translateKey('image_pattern_import.auto_switched_to_peyote'), { tone: 'blue' })
    return makePattern(photo, part)
  }
  const steps = { ...dialogs, makePattern: supportsPhotos(stitch) ? makePattern : makePatternInPeyote }
  // True is passed for every stitch, because one that does not support photographs gets the step
  // with the notice instead. When nothing was imported, the result is false and the page stays as
  // it is.
  if (await importPhoto(file, steps, true)) {
    pushNamedRoute('home', { query: { skipRestore: 'true' } })
  }
}

/** Loads a photograph in the editor, to trace it or to convert it to a pattern. */
export const loadTracingImage = oneDialogAtATime(async () => {
  const source = await showImageSourceChooser()
  const file = source && (await pickPictureFile(source))
  // An unsupported layout does not stop the loading. The flag goes to the image editor, and the
  // photograph can still be used for tracing.
  if (file) await importPhoto(file, dialogsFor(intoOpenDesign()), supportsPhotos(openPiece()))
})

/** Opens the image editor with the current tracing photograph. */
export const editTracingImage = oneDialogAtATime(async () => {
  const { imageBytes } = tracingImageProvider.getState()
  if (!imageBytes) return
  // Unlike loading, editing ends here with a message when the layout is unsupported, so the flow
  // below can pass true.
  if (!supportsPhotos(openPiece())) await showUnsupportedLayout()
  else await importPhoto(new Blob([imageBytes]), dialogsFor(intoOpenDesign()), true)
})

export const removeTracingImage = oneDialogAtATime(async () => {
  const isSure = await confirm({
    title: 'Remove Image?',
    text: 'Are you sure you want to remove the tracing image?',
    action: 'Remove',
    danger: true,
  })
  if (isSure) clearTracingImage()
})
