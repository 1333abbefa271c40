import { CircularProgress } from '@mui/material'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'

/** Shorter work is not worth a sign that it goes on. In milliseconds. */
const showDelayMs = 250

/** Tells what is being done, and keeps the page from being touched meanwhile. The answer ends it. */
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
