import { clearTracingImage, tracingImageProvider } from '../editor/state/tracing-image'
import { hasOpenWork, restoreEditorWorkingState } from '../editor/state/working-state'
import { type PictureSource, pickPictureFile } from '../platform/device/pick-file'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { oneDialogAtATime } from '../ui/messages/dialogs'
import { showMessage } from '../ui/messages/messages'
import { pushNamedRoute } from '../ui/navigation'
import { openGuidedTransfer } from './guided-transfer'
import { openImageEditor, showUnsupportedLayout } from './image_editor/image-editor'
import { showImageSourceChooser } from './image-source-chooser'
import { canOpenDesignTakePhoto } from './import-pattern'
import { workOnPhoto } from './photo-import-flow'
import { showProgress } from './progress-dialog'

const dialogs = { editImage: openImageEditor, makePattern: openGuidedTransfer, showProgress }

/** From the home page: a photograph, and then the editor with what became of it. */
export const importPatternFromPhoto = oneDialogAtATime(async () => {
  const source = await showImageSourceChooser()
  if (source) await importFrom(source)
})

async function importFrom(source: PictureSource): Promise<void> {
  const file = await pickPictureFile(source)
  if (!file) return
  // The pattern joins the design that the user left, or the session would be lost to an empty grid.
  if (!hasOpenWork()) await restoreEditorWorkingState()
  if (!canOpenDesignTakePhoto()) {
    showMessage(translateKey('image_pattern_import.auto_switched_to_peyote'), { tone: 'blue' })
  }
  if (await workOnPhoto(file, dialogs, true)) pushNamedRoute('home', { query: { skipRestore: 'true' } })
}

/** In the editor: a photograph to trace or to make the open design of. */
export const loadTracingImage = oneDialogAtATime(async () => {
  const source = await showImageSourceChooser()
  const file = source && (await pickPictureFile(source))
  if (file) await workOnPhoto(file, dialogs, canOpenDesignTakePhoto())
})

/** Cuts and turns the photograph that is there. */
export const editTracingImage = oneDialogAtATime(async () => {
  const { imageBytes } = tracingImageProvider.getState()
  if (!imageBytes) return
  if (canOpenDesignTakePhoto()) await workOnPhoto(new Blob([imageBytes]), dialogs, true)
  else await showUnsupportedLayout()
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
