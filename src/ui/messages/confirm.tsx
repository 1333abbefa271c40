import { Button, DialogContentText } from '@mui/material'
import { DialogFrame } from './dialog-frame'
import { openDialog } from './dialogs'

interface Question {
  readonly title: string
  readonly text: string
  /** The label of the confirm button. */
  readonly action: string
  /** The label of the cancel button, where "Cancel" could be mistaken for the action. */
  readonly cancel?: string
  readonly danger?: boolean
}

/** Asks the user to confirm an action. True only when they agree. */
export async function confirm({ title, text, action, cancel, danger = false }: Question): Promise<boolean> {
  const agreed = await openDialog<boolean>((close) => (
    <DialogFrame
      title={title}
      onClose={close}
      cancel={cancel}
      actions={
        <Button
          color={danger ? 'error' : 'primary'}
          variant="contained"
          // Without focus on a dangerous action, the Enter key cannot trigger it by accident.
          autoFocus={!danger}
          onClick={() => close(true)}
        >
          {action}
        </Button>
      }
    >
      <DialogContentText sx={{ whiteSpace: 'pre-line', overflowWrap: 'anywhere' }}>{text}</DialogContentText>
    </DialogFrame>
  ))
  return agreed === true
}
