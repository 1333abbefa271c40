import { CircularProgress } from '@mui/material'
import { translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { oneDialogAtATime, openDialog } from '../ui/messages/dialogs'
import { showMessage } from '../ui/messages/messages'
import { chooseExportAction } from './dialog/export-action-chooser'
import { askDocumentSettings } from './dialog/pattern-document-dialog'
import { exportPatternDocument } from './pattern-document-export'

/** From the choice of what goes into it to the finished document in the user's hands. */
export const exportOpenDesign = oneDialogAtATime((preview3d: Uint8Array<ArrayBuffer> | null = null) =>
  exportPatternDocument(
    {
      askSettings: askDocumentSettings,
      whileBusy,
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

async function whileBusy<T>(work: (signal: AbortSignal) => Promise<T>): Promise<T | undefined> {
  const leaving = new AbortController()
  let closeDialog = () => {}
  void openDialog<never>((close) => {
    closeDialog = close
    return (
      <DialogFrame title={translateKey('export.making_document')} width={320} onClose={close}>
        <CircularProgress sx={{ marginInline: 'auto' }} />
      </DialogFrame>
    )
  }).then(() => leaving.abort())
  try {
    return await work(leaving.signal)
  } catch (error) {
    if (leaving.signal.aborted) return undefined
    throw error
  } finally {
    closeDialog()
  }
}
