/*
 * Connects the export procedure with the user interface. The functions that ask, report and show
 * progress are handed to exportPatternDocument, and withProgressDialog links a dialog to an abort
 * signal, so that closing the dialog cancels the running work.
 */
import { CircularProgress } from '@mui/material'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../ui/messages/dialogs'
import { showMessage } from '../ui/messages/messages'
import { chooseExportAction } from './dialog/export-action-chooser'
import { askDocumentSettings } from './dialog/pattern-document-dialog'
import { exportPatternDocument } from './pattern-document-export'

/** Exports the open design as a pattern document, from the choice of its contents to saving, printing or sharing. */
export const exportOpenDesign = oneDialogAtATime((preview3d: Uint8Array<ArrayBuffer> | null = null) =>
  exportPatternDocument(
    {
      askSettings: askDocumentSettings,
      withProgressDialog,
      chooseAction: chooseExportAction,
      showMessage,
      askForTap: () =>
        confirm({
          title: translateKey('export.action_share'),
          text: translateKey('export.ready_to_share'),
          action: translateKey('export.action_share'),
        }),
    },
    preview3d,
  ),
)

/**
 * Resolves to the result of the work, or to undefined if it fails after being cancelled. Work that
 * ignores the signal runs to its end, and its result is still returned.
 */
async function withProgressDialog<T>(work: (signal: AbortSignal) => Promise<T>): Promise<T | undefined> {
  const cancellation = new AbortController()
  let closeDialog = () => {}
  void openDialog<never>((close) => {
    closeDialog = close
    return (
      <DialogFrame title={translateKey('export.making_document')} width={320} onClose={close}>
        <CircularProgress sx={{ marginInline: 'auto' }} />
      </DialogFrame>
    )
  }).then(() => cancellation.abort())
  try {
    return await work(cancellation.signal)
  } catch (error) {
    // After an abort, whatever the work throws counts as the cancellation. An earlier error goes
    // to the caller.
    if (cancellation.signal.aborted) return undefined
    throw error
  } finally {
    closeDialog()
  }
}
