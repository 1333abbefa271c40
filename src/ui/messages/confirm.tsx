import { Button, DialogContentText } from '@mui/material'
import { DialogFrame } from './dialog-frame'
import { openDialog } from './dialogs'

interface Question {
  readonly title: string
  readonly text: string
  /** What the agreeing button says. */
  readonly action: string
  /** What the way out says, where "Cancel" could be taken for the action. */
  readonly cancel?: string
  readonly danger?: boolean
}

/** Asks a question with one action and a way out. True only when the user agreed. */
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
          // Enter must not destroy anything by accident.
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
