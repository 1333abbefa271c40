import { CircularProgress } from '@mui/material'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'

/** The dialog appears only when the work takes longer than this, in milliseconds. */
const showDelayMs = 250

/** Shows a text and blocks the page. Returns the function that hides it. */
export function showProgress(text: string): () => void {
  let hide = () => {}
  const timer = setTimeout(() => {
    void openDialog<void>((close) => {
      hide = close
      return (
        <Dialog
          aria-label={text}
          slotProps={{ paper: { sx: { alignItems: 'center', gap: 2, padding: 3, textAlign: 'center' } } }}
        >
          <CircularProgress size={32} />
          {text}
        </Dialog>
      )
    })
  }, showDelayMs)
  return () => {
    clearTimeout(timer)
    hide()
  }
}
